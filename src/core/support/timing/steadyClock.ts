/** Runs beside the page: a browser leaves the timers of workers alone when nobody looks at the page. */

export type Alarm = { id: number; ms: number };

addEventListener("message", ({ data: { id, ms } }: MessageEvent<Alarm>) => {
  setTimeout(() => postMessage(id), ms);
});
