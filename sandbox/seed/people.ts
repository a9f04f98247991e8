import { idOf } from "../ids";
import type { Person } from "../records";
import { newPerson } from "./newPerson";
import type { Random } from "./Random";

export const demoAccounts = {
  member: "member@demo.test",
  trainer: "trainer@demo.test",
  admin: "admin@demo.test",
  noMobile: "nomobile@demo.test",
  blocked: "blocked@demo.test",
};

const local = { timezone: "Europe/Berlin", locale: "en" };

/** First name, last name, "f", "m" or "o", time zone, language. */
const names: [string, string, "f" | "m" | "o", string?, string?][] = [
  ["Amélie", "Laurent", "f", "Europe/Paris", "fr"],
  ["Jonas", "Hartmann-Schulzendorff", "m", "Europe/Berlin", "de"],
  ["Layla", "Al-Masri", "f", "Asia/Dubai"],
  ["Oliver", "Bennett", "m", "Europe/London"],
  ["Yuki", "Tanaka", "f", "Asia/Tokyo", "ja"],
  ["Mateo", "García", "m", "Europe/Madrid", "es"],
  ["Ingrid", "Solberg", "f", "Europe/Oslo"],
  ["Kwame", "Mensah", "m", "Africa/Accra"],
  ["Sofia", "Rossi", "f", "Europe/Rome", "it"],
  ["Daniel", "Novák", "m", "Europe/Prague"],
  ["محمد", "الحسن", "m", "Asia/Riyadh", "ar"],
  ["Priya", "Raman", "f", "Asia/Kolkata"],
  ["Liam", "O'Connor", "m", "Europe/Dublin"],
  ["Chloé", "Dubois", "f", "Europe/Paris", "fr"],
  ["Emeka", "Okafor", "m", "Africa/Lagos"],
  ["Hannah", "Weiss", "f", "Europe/Vienna", "de"],
  ["Noor", "Haddad", "o", "Europe/Amsterdam"],
  ["Lucas", "Silva", "m", "America/Sao_Paulo", "pt"],
  ["Freja", "Nielsen", "f", "Europe/Copenhagen"],
  ["Arjun", "Mehta", "m", "Asia/Kolkata"],
  ["Elena", "Petrova", "f", "Europe/Sofia"],
  ["Samuel", "Brooks", "m", "America/New_York"],
  ["Mei", "Lin", "f", "Asia/Singapore"],
  ["Tobias", "Keller", "m", "Europe/Zurich", "de"],
  ["Camila", "Torres", "f", "America/Bogota", "es"],
  ["Erik", "Johansson", "m", "Europe/Stockholm"],
  ["Zanele", "Dlamini", "f", "Africa/Johannesburg"],
  ["Pierre", "Moreau", "m", "Europe/Brussels", "fr"],
  ["Aoife", "Byrne", "f", "Europe/Dublin"],
  ["Marek", "Kowalski", "m", "Europe/Warsaw"],
  ["Isabel", "Ferreira", "f", "Europe/Lisbon", "pt"],
  ["Adam", "Reed", "m", "America/Chicago"],
  ["Leila", "Rahimi", "f", "Europe/Berlin"],
  ["Viktor", "Lindgren", "m", "Europe/Helsinki"],
  ["Grace", "Kimani", "f", "Africa/Nairobi"],
  ["Hugo", "Bianchi", "m", "Europe/Rome", "it"],
  ["Nadia", "Benali", "f", "Africa/Casablanca", "fr"],
  ["Ethan", "Walker", "m", "America/Denver"],
  ["Astrid", "Holm", "f", "Europe/Copenhagen"],
  ["Rafael", "Costa", "m", "Europe/Lisbon", "pt"],
  ["Julia", "Wagner", "f", "Europe/Berlin", "de"],
  ["Kenji", "Sato", "m", "Asia/Tokyo", "ja"],
  ["Ruth", "Adeyemi", "f", "Europe/London"],
  ["Filip", "Horvat", "m", "Europe/Zagreb"],
  ["Maya", "Cohen", "f", "Asia/Jerusalem"],
  ["Theo", "van den Berg", "m", "Europe/Amsterdam", "nl"],
  ["Lucía", "Navarro", "f", "Europe/Madrid", "es"],
  ["Ben", "Carter", "m", "Europe/London"],
  ["Hyun-ju", "Park", "f", "Asia/Seoul"],
  ["Alex", "Morgan-Hale", "o", "America/Los_Angeles"],
  ["Sara", "Lund", "f", "Europe/Stockholm"],
  ["Ivan", "Marković", "m", "Europe/Belgrade"],
  ["Fatima", "Zahra", "f", "Europe/Paris"],
  ["Peter", "Nagy", "m", "Europe/Budapest"],
  ["Olivia", "Grant", "f", "Australia/Sydney"],
];

const genders = { f: "female", m: "male", o: "other" };

function asciiName(name: string): string {
  return name
    .normalize("NFD")
    .toLowerCase()
    .replace(/[^a-z]/g, "");
}

function demoPeople(): Person[] {
  const at = (email: string, details: Partial<Person>) =>
    newPerson({ ...local, id: idOf(email), email, createdAt: "2024-02-05T08:30:00.000Z", ...details });
  return [
    at(demoAccounts.member, {
      first: "Mia",
      last: "Berger",
      mobile: "+49 151 23456701",
      dob: "1988-06-14",
      gender: "female",
    }),
    at(demoAccounts.trainer, {
      first: "Tomás",
      last: "Rivera",
      mobile: "+34 612 345 702",
      dob: "1981-11-02",
      gender: "male",
      timezone: "Europe/Madrid",
    }),
    at(demoAccounts.admin, {
      first: "Ada",
      last: "Lindqvist",
      mobile: "+46 70 123 45 03",
      dob: "1979-03-21",
      gender: "female",
      timezone: "Europe/Stockholm",
    }),
    at(demoAccounts.noMobile, { first: "Noah", last: "Fields", dob: "1995-09-30", gender: "male" }),
    at(demoAccounts.blocked, {
      first: "Boris",
      last: "Lang",
      mobile: "+49 151 23456705",
      isBlocked: true,
    }),
  ];
}

type Relative = { person: Person; relation: string };

/** The family of the demo member. */
export function seedFamily(): Relative[] {
  const relative = (relation: string, first: string, last: string, gender: string, dob: string): Relative => {
    const email = `${first}.${last}@example.org`.toLowerCase();
    const person = {
      id: idOf(email),
      email,
      first,
      last,
      gender,
      dob,
      createdAt: "2024-03-11T18:20:00.000Z",
    };
    return { relation, person: newPerson({ ...local, ...person }) };
  };
  return [
    relative("spouse", "Jakob", "Berger", "male", "1986-02-11"),
    relative("child", "Emil", "Berger", "male", "2016-08-29"),
    relative("sibling", "Klara", "Vogel", "female", "1991-12-03"),
  ];
}

/** People whom the platform knows, and the two organisations don't: they are at home in a branch. */
export function seedNeighbours(): Person[] {
  const neighbours = [
    ["Marta", "Olsen"],
    ["Ruben", "Castro"],
    ["Hana", "Horvat"],
    ["Theo", "O'Leary"],
  ] as const;
  return neighbours.map(([first, last], index) => {
    const email = `${first}.${asciiName(last)}@example.org`.toLowerCase();
    const createdAt = "2025-02-10T08:15:00.000Z";
    return newPerson({
      ...local,
      id: idOf(email),
      email,
      first,
      last,
      createdAt,
      mobile: `+49 151 4000000${index}`,
    });
  });
}

/** Everybody has a name of their own: in later rounds the last names move on, and then come in pairs. */
function lastNameOf(index: number): string {
  const round = Math.floor(index / names.length);
  const name = (shift: number) => names[(index + shift) % names.length]![1];
  return round < names.length ? name(round) : `${name(round)}-${name(2 * round + 1)}`;
}

/** The demo accounts first, then as many others as are asked for. */
export function seedPeople(count: number, random: Random): Person[] {
  const people = demoPeople();
  const startOfToday = Math.floor(Date.now() / 86_400_000) * 86_400_000;
  for (let index = 0; people.length < count; index += 1) {
    const [first, , sex, timezone = local.timezone, locale = local.locale] = names[index % names.length]!;
    const last = lastNameOf(index);
    const address = [asciiName(first) || "member", asciiName(last) || "guest"].join(".");
    const email = `${address}${index < names.length ? "" : index}@example.org`;
    // More people join from year to year: some of them lately, the first four years ago.
    const joined = new Date(
      startOfToday - random.between(1, 38) ** 2 * 86_400_000 + random.between(360, 1200) * 60_000,
    );
    people.push(
      newPerson({
        id: idOf(email),
        email,
        first,
        last,
        mobile: random.chance(0.9) ? `+49 151 ${String(30_000_000 + index * 137)}` : "",
        timezone,
        locale,
        gender: genders[sex],
        genderDetail: sex === "o" ? "non-binary" : "",
        dob: `${random.between(1958, 2002)}-0${random.between(1, 9)}-${random.between(10, 28)}`,
        createdAt: joined.toISOString(),
        updatedAt: joined.toISOString(),
        lastSignInAt: new Date(
          Math.max(joined.getTime(), Date.now() - random.between(1, 40 * 24) * 3_600_000),
        ).toISOString(),
      }),
    );
  }
  return people;
}
