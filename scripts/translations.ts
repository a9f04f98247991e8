/** Names the texts that some languages lack. Whoever writes one goes on without them; only CI holds out for all. */
import { missingTexts, readTexts } from "./texts";

const lacking = new Map<string, string[]>();
for (const [language, texts] of Object.entries(missingTexts(readTexts().named))) {
  for (const id of Object.keys(texts)) lacking.set(id, [...(lacking.get(id) ?? []), language]);
}
for (const [id, languages] of lacking)
  console.log(`${id} lacks its translation into ${languages.join(", ")}`);
if (lacking.size > 0 && process.env.CI) process.exitCode = 1;
