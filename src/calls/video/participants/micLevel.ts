import type { MediaTrack } from "../service/VideoService";

export const highestLevel = 21;
const interval = 50;

let sharedContext: AudioContext | undefined;

/** How far the meter fills, from the loudness of all frequencies together. */
export function levelOf(bins: Uint8Array): number {
  const average = bins.reduce((sum, bin) => sum + bin, 0) / bins.length;
  return Math.max(0, Math.min(highestLevel, 14 * Math.log10(average / 3)));
}

/** Measures a copy of the track, which ends with the watch: a copy left behind would keep the microphone on. */
export function watchMicLevel(track: MediaTrack, onLevel: (level: number) => void): () => void {
  sharedContext ??= new AudioContext();
  const context = sharedContext;
  const copy = track.mediaStreamTrack.clone();
  const stream = new MediaStream([copy]);
  const stopCopy = () => copy.stop();
  let source: MediaStreamAudioSourceNode | undefined;
  let analyser: AnalyserNode;
  let bins: Uint8Array<ArrayBuffer>;

  // Some browsers let the analyser of a page in the background die.
  const build = () => {
    source?.disconnect();
    void context.resume();
    source = context.createMediaStreamSource(stream);
    analyser = context.createAnalyser();
    analyser.smoothingTimeConstant = 0.4;
    analyser.fftSize = 512;
    bins = new Uint8Array(analyser.frequencyBinCount);
    source.connect(analyser);
  };
  build();
  const timer = setInterval(() => {
    analyser.getByteFrequencyData(bins);
    onLevel(levelOf(bins));
  }, interval);
  window.addEventListener("focus", build);
  track.on("stopped", stopCopy);
  return () => {
    clearInterval(timer);
    window.removeEventListener("focus", build);
    track.off("stopped", stopCopy);
    source?.disconnect();
    stopCopy();
    onLevel(0);
  };
}
