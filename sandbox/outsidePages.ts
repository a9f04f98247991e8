/** Pages of the outside world that demo data links to. The sandbox itself never goes outside. */
const pages: Record<string, string> = {
  "https://reading.demo.test/small-steps": `<h3>Small steps, kept for long</h3>
<p>A habit that takes two minutes survives a bad day. Choose one that follows something you do anyway: a glass of
water after brushing your teeth, three deep breaths before you open your mail.</p>
<p>Write it down where you see it. When you miss a day, don't miss the next.</p>`,
  "https://reading.demo.test/better-sleep": `<h3>An hour before bed</h3>
<p>Dim the lights, put the phone in another room, and keep the bedroom cool. Most people notice a difference within a
week.</p>`,
};

export function outsidePage(address: string): string | undefined {
  return Object.hasOwn(pages, address) ? pages[address] : undefined;
}
