import Quill, { type Parchment } from "quill";

const placeStyles = {
  left: "display: inline; float: left; margin: 0px 1em 1em 0px;",
  center: "display: block; margin: auto;",
  right: "display: inline; float: right; margin: 0px 0px 1em 1em;",
};

type Place = keyof typeof placeStyles;

/** What the buttons say. */
export type ImageToolsLabels = Record<Place, string>;

/** Handles around a pressed image: drag the corner to resize it, press a button to place it. */
export default class ImageTools {
  private image?: HTMLImageElement;
  private readonly frame = document.createElement("div");

  constructor(
    private readonly quill: Quill,
    labels: ImageToolsLabels,
  ) {
    this.frame.className = "image-tools";
    this.frame.hidden = true;
    for (const place of Object.keys(placeStyles) as Place[]) {
      this.frame.append(this.placeButton(place, labels[place]));
    }
    const handle = document.createElement("span");
    handle.className = "image-tools-handle";
    handle.addEventListener("pointerdown", this.resize);
    this.frame.append(handle);
    quill.container.append(this.frame);

    quill.root.addEventListener("click", ({ target }) =>
      target instanceof HTMLImageElement ? this.show(target) : this.hide(),
    );
    quill.root.addEventListener("scroll", () => this.fit());
    quill.on("text-change", () => (this.image?.isConnected ? this.fit() : this.hide()));
  }

  private show(image: HTMLImageElement): void {
    this.image = image;
    this.frame.hidden = false;
    this.fit();
    // What is typed next, Delete for one, goes to the image.
    this.quill.setSelection(this.position(image), 1, Quill.sources.USER);
  }

  private hide(): void {
    this.image = undefined;
    this.frame.hidden = true;
  }

  private fit(): void {
    if (!this.image) return;
    const box = this.image.getBoundingClientRect();
    const around = this.quill.container.getBoundingClientRect();
    Object.assign(this.frame.style, {
      left: `${box.left - around.left}px`,
      top: `${box.top - around.top}px`,
      width: `${box.width}px`,
      height: `${box.height}px`,
    });
    for (const button of this.frame.querySelectorAll("button")) {
      button.setAttribute("aria-pressed", String(this.image.dataset.align === button.value));
    }
  }

  private position(image: HTMLImageElement): number {
    return this.quill.getIndex(Quill.find(image) as Parchment.Blot);
  }

  private format(formats: Record<string, string>): void {
    if (!this.image) return;
    this.quill.formatText(this.position(this.image), 1, formats, Quill.sources.USER);
    this.fit();
  }

  private placeButton(place: Place, label: string): HTMLButtonElement {
    const button = document.createElement("button");
    Object.assign(button, { type: "button", value: place, textContent: label });
    button.addEventListener("click", () => {
      const isPlaced = this.image?.dataset.align === place;
      this.format({ "data-align": isPlaced ? "" : place, style: isPlaced ? "" : placeStyles[place] });
    });
    return button;
  }

  private resize = (start: PointerEvent): void => {
    const { image } = this;
    if (!image) return;
    start.preventDefault();
    const handle = start.currentTarget as HTMLElement;
    const width = image.getBoundingClientRect().width;
    const widthAt = (event: PointerEvent) => Math.max(24, Math.round(width + event.clientX - start.clientX));
    const move = (event: PointerEvent) => {
      image.width = widthAt(event);
      this.fit();
    };
    handle.setPointerCapture(start.pointerId);
    handle.addEventListener("pointermove", move);
    handle.addEventListener(
      "pointerup",
      (event) => {
        handle.removeEventListener("pointermove", move);
        // The editor takes part only in the result, which is one step to undo.
        image.width = width;
        this.format({ width: String(widthAt(event)), height: "" });
      },
      { once: true },
    );
  };
}
