let priming: Promise<void> | undefined;

/** Lets the browser ask for camera and microphone once: before that it names no devices. */
export function primeMedia(): Promise<void> {
  priming ??= prime().finally(() => {
    priming = undefined;
  });
  return priming;
}

async function prime(): Promise<void> {
  try {
    const devices = await navigator.mediaDevices.enumerateDevices();
    if (devices.some(({ deviceId, label }) => deviceId && label)) return;
    const stream = await navigator.mediaDevices.getUserMedia({ audio: true, video: true });
    for (const track of stream.getTracks()) track.stop();
  } catch {
    // Refused, or one of the two is missing: whoever wants the other finds out.
  }
}
