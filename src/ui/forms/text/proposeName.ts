const slot1 = `
  Able Azure Blue Bold Brash Brave Bright Brisk Broad Calm Clear Deep Diamond Fair Fierce Flint
  Fresh Full Gold High Jade Keen Light Lively Long Lucid Misty Peaceful Prime Proud Quick Rare Sage
  Sharp Silk Silver Slate Solid Splendid Steady Steel Steep Stone Strong Swift Tall Vast Vivid Wild
  Wise
`
  .trim()
  .split(/\s+/);

const slot2 = `
  Bay Beach Branch Bridge Canyon Cape Comet Crest Delta Dune Echo Edge Field Fire Flight Forest
  Forge Glade Grove Harbor Height Hill Island Journey Lagoon March Mesa Moon Mountain Ocean Path
  Peak Pitch Prism Pulse Reef Ridge River Spark Star Stream Summit Sun Surf Tower Vale Venture Water
  Wave Wind
`
  .trim()
  .split(/\s+/);

/** A random name such as "Calm Harbor". */
export function proposeName(): string {
  return `${oneOf(slot1)} ${oneOf(slot2)}`;
}

function oneOf(words: string[]): string {
  return words[Math.floor(Math.random() * words.length)]!;
}
