import { idOf } from "../ids";
import type { Device } from "../Platform";
import type { Person } from "../records";
import type { Random } from "./Random";

type Model = Pick<Device, "deviceType" | "platformOsFamily" | "platformOsVersion" | "browser">;
const phones: Model[] = [
  { deviceType: "mobile_native", platformOsFamily: "iOS", platformOsVersion: "17.5", browser: "" },
  { deviceType: "mobile_native", platformOsFamily: "Android", platformOsVersion: "14", browser: "" },
];
const computers: Model[] = [
  { deviceType: "web", platformOsFamily: "Windows", platformOsVersion: "11", browser: "Chrome 126" },
  { deviceType: "web", platformOsFamily: "OS X", platformOsVersion: "14.4", browser: "Safari 17" },
];

/** What people have signed in with: everybody a phone, many a computer. */
export function seedDevices(people: Person[], random: Random): Device[] {
  return people.flatMap((person) => {
    if (!person.lastSignInAt) return [];
    const own = [random.pick(phones), ...(random.chance(0.6) ? [random.pick(computers)] : [])];
    return own.map((model, index) => ({
      ...{ ...model, id: idOf(`${person.id}/device/${index}`), personId: person.id },
      ...{ appVersion: "3.0.2041", notifySetting: "all", registeredAt: person.lastSignInAt! },
    }));
  });
}
