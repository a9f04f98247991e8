type Named = { first?: string | null; last?: string | null; name?: string | null };

const names = ["first", "last", "name"] as const;

/**
 * A person as they are stored. Phones put a blank behind a name picked from their keyboard, and nobody would find
 * "Emma  Lee" by her full name. A blank alone stays: some people have one name only, and forms ask for two.
 */
export function withTrimmedNames<Person extends Named>(person: Person): Person {
  const trimmed = names.flatMap((field) => {
    const name = person[field]?.trim();
    return name ? [[field, name]] : [];
  });
  return { ...person, ...Object.fromEntries(trimmed) };
}
