import { say } from "../../locales/say";
import { Log } from "../support/Log";

type Handler<T> = (result: T) => void;

/** A recording or picture that the shell made. */
export interface MediaFile {
  fullPath: string;
}

interface CapturePlugin {
  captureVideo(success: Handler<MediaFile[]>, failure: Handler<unknown>, options: object): void;
  captureAudio(success: Handler<MediaFile[]>, failure: Handler<unknown>): void;
  captureImage(success: Handler<MediaFile[]>, failure: Handler<unknown>, options: object): void;
}

interface CameraPlugin {
  getPicture(success: Handler<string>, failure: Handler<unknown>, options: object): void;
  cleanup(success: () => void, failure: () => void): void;
}

interface MediaPlugins {
  device?: { capture?: CapturePlugin };
  camera?: CameraPlugin;
}

const halfAnHour = 1_800_000;

/** The values are those of the camera service. */
const fromLibrary = {
  quality: 50,
  sourceType: 0, // the photo library
  mediaType: 2, // pictures and videos
  destinationType: 1, // a file address
  encodingType: 0, // JPEG
  allowEdit: false,
  correctOrientation: true,
  saveToPhotoAlbum: false,
};

function capture(): CapturePlugin | undefined {
  const plugin = (navigator as MediaPlugins).device?.capture;
  if (!plugin) Log.error("Media capture plugin not available");
  return plugin;
}

/** Nobody is told that they changed their mind, which the services report as a failure, too. */
function tellRefusal(failure: unknown): void {
  Log.info(`No pictures: ${Log.text(failure)}`);
  const { code } = (failure ?? {}) as { code?: number };
  // The recorders have a code for it, the library a number or a sentence.
  if (code !== 4 && failure !== 20 && !/access/i.test(String(failure))) return;
  window.alert(
    say(
      "media.not-allowed",
      "Please allow this app to use the camera, the microphone and your photos in Settings",
    ),
  );
}

/** The shell's camera and recorders. Without them, each operation writes a log line and does nothing. */
export class MediaCapture {
  private static pendingCleanup?: ReturnType<typeof setTimeout>;

  static get hasRecorders(): boolean {
    return Boolean((navigator as MediaPlugins).device?.capture);
  }

  static get hasLibrary(): boolean {
    return Boolean((navigator as MediaPlugins).camera);
  }

  static recordVideo(success: Handler<MediaFile[]>, failure = tellRefusal): void {
    capture()?.captureVideo(success, failure, { quality: 0 });
  }

  static recordAudio(success: Handler<MediaFile[]>, failure = tellRefusal): void {
    capture()?.captureAudio(success, failure);
  }

  static takePhotoCapture(success: Handler<MediaFile[]>, failure = tellRefusal): void {
    capture()?.captureImage(success, failure, { quality: 50, limit: 5 });
  }

  /** One picture or video from the photo library. */
  static takePhoto(success: Handler<string>, failure = tellRefusal): void {
    const { camera } = navigator as MediaPlugins;
    if (!camera) {
      Log.error("Camera is not defined");
      return;
    }
    camera.getPicture(success, failure, fromLibrary);
    MediaCapture.cleanup();
  }

  /** The camera's copies are removed once nothing can need them any more. */
  static cleanup(): void {
    clearTimeout(MediaCapture.pendingCleanup);
    MediaCapture.pendingCleanup = setTimeout(() => {
      (navigator as MediaPlugins).camera?.cleanup(
        () => Log.error("Camera cleanup task completed"),
        () => Log.error("Camera cleanup failure"),
      );
    }, halfAnHour);
  }
}
