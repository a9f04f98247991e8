type Notice = { channel_uid: string; channel_type: string; org_uid: string };

/** What its system and its owner do to the phone. */
type Phone = {
  /** The number on the app's icon. */
  badge: number;
  tapNotice: (about: Notice) => void;
  /** The next start comes from a tap on it. */
  startFromNotice: (about: Notice) => void;
  failStore: (message: string) => void;
  /** What becomes of orders. One that waits, as for a parent's consent, is paid by the next start. */
  orders: "paid" | "refused" | "waiting";
};

declare global {
  interface Window {
    phone: Phone;
  }
}

/**
 * Plays the phone's native shell around the page, as devices do it: its plugins are there some time after the page, its
 * files are no blobs, and the folder with its pictures is empty after a restart. Runs in the page before its own scripts.
 */
export function playShell(): void {
  type Answer = (value?: unknown) => void;
  const later = (answer: Answer | undefined, value?: unknown) => setTimeout(() => answer?.(value), 50);

  /** Whoever listens after the event hears of it, too. */
  let isReady = false;
  const listen = document.addEventListener.bind(document) as (name: string, ...rest: unknown[]) => void;
  document.addEventListener = (name: string, listener: Answer, ...rest: unknown[]) =>
    name === "deviceready" && isReady ? later(listener) : listen(name, listener, ...rest);

  const PageReader = window.FileReader;
  const folder = new Map<string, Blob>();
  class ShellFile {
    type = "image/png";
    constructor(
      readonly name: string,
      readonly content: Blob,
    ) {}
    get size() {
      return this.content.size;
    }
    slice(start: number, end: number) {
      return new ShellFile(this.name, this.content.slice(start, end));
    }
  }
  class ShellReader extends PageReader {
    override readAsArrayBuffer(file: Blob | ShellFile) {
      super.readAsArrayBuffer(file instanceof ShellFile ? file.content : file);
    }
  }
  const resolveLocalFileSystemURL = (url: string, found: Answer, failed: Answer) => {
    const content = folder.get(url);
    if (!content) return later(failed, { code: 1 });
    later(found, {
      name: url.split("/").at(-1),
      file: (take: Answer) => later(take, new ShellFile(url.split("/").at(-1)!, content)),
    });
  };
  const camera = {
    /** Somebody chooses a picture from their library. */
    async getPicture(take: Answer) {
      const canvas = new OffscreenCanvas(40, 30);
      canvas.getContext("2d")!.fillRect(0, 0, 40, 30);
      const url = `file:///cache/lake-${folder.size}.png`;
      folder.set(url, await canvas.convertToBlob());
      later(take, url);
    },
    cleanup: () => folder.clear(),
  };

  /** The system keeps orders until the client has finished them, and brings them at each start. */
  const orders = {
    get all(): string[] {
      return JSON.parse(localStorage.getItem("shell orders") ?? "[]");
    },
    set all(ids: string[]) {
      localStorage.setItem("shell orders", JSON.stringify(ids));
    },
  };
  const hear = new Map<string, Answer>();
  const bring = (id: string) => {
    const finish = () => {
      orders.all = orders.all.filter((other) => other !== id);
    };
    hear.get(`approved ${id}`)?.({ finish });
  };
  const store = {
    register: () => {},
    ready: () => {},
    error: (tell: Answer) => hear.set("error", tell),
    when: (id: string) =>
      Object.fromEntries(
        ["updated", "approved", "cancelled"].map((event) => [
          event,
          (tell: Answer) => hear.set(`${event} ${id}`, tell),
        ]),
      ),
    get: (id: string) => ({ id, title: "Top up", price: "€4.00" }),
    order(id: string) {
      if (phone.orders === "refused") return { error: (tell: Answer) => later(tell) };
      orders.all = [...orders.all, id];
      if (phone.orders === "paid") setTimeout(() => bring(id), 2000);
      return undefined;
    },
    refresh() {
      for (const [event, tell] of hear) if (event.startsWith("updated")) later(tell);
      for (const id of orders.all) later(() => bring(id));
    },
  };

  const PushNotification = {
    init: () => ({
      on(event: string, tell: Answer) {
        hear.set(event, tell);
        if (event === "registration") later(tell, { registrationId: "this phone" });
        const about = localStorage.getItem("shell notice");
        if (event !== "notification" || !about) return;
        localStorage.removeItem("shell notice");
        later(tell, { additionalData: { ...JSON.parse(about), coldstart: true } });
      },
      setApplicationIconBadgeNumber(_done: Answer, _failed: Answer, count: number) {
        phone.badge = count;
      },
      finish: () => {},
    }),
  };
  const phone: Phone = {
    badge: 7,
    orders: "paid",
    tapNotice: (about) =>
      hear.get("notification")?.({ count: 3, additionalData: { ...about, foreground: false } }),
    startFromNotice: (about) => localStorage.setItem("shell notice", JSON.stringify(about)),
    failStore: (message) => hear.get("error")?.({ message }),
  };

  Object.assign(window, { cordova: {}, phone });
  setTimeout(() => {
    const plugins = { resolveLocalFileSystemURL, store, PushNotification, Keyboard: {} };
    Object.assign(window, { File: ShellFile, FileReader: ShellReader, ...plugins });
    Object.assign(navigator, { camera });
    isReady = true;
    document.dispatchEvent(new Event("deviceready"));
  }, 1000);
}
