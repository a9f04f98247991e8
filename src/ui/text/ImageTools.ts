import Quill from "quill";

type Place = { name: string; label: string; style: string };

const places: Place[] = [
  { name: "left", label: "Left", style: "display: inline; float: left; margin: 0px 1em 1em 0px;" },
  { name: "center", label: "Centre", style: "display: block; margin: auto;" },
  { name: "right", label: "Right", style: "display: inline; float: right; margin: 0px 0px 1em 1em;" },
];

/** Handles around a pressed image: drag the corner to resize it, press a button to place it. */
export default class ImageTools {
  private image?: HTMLImageElement;
  private readonly frame = document.createElement("div");

  constructor(private readonly quill: Quill) {
    this.frame.className = "image-tools";
    this.frame.hidden = true;
    for (const place of places) this.frame.append(this.placeButton(place));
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

  private format(formats: Record<string, string>): void {
    const blot = this.image && Quill.find(this.image);
    if (!blot || blot instanceof Quill) return;
    this.quill.formatText(this.quill.getIndex(blot), 1, formats, Quill.sources.USER);
    this.fit();
  }

  private placeButton({ name, label, style }: Place): HTMLButtonElement {
    const button = document.createElement("button");
    Object.assign(button, { type: "button", value: name, textContent: label });
    button.addEventListener("click", () => {
      const isPlaced = this.image?.dataset.align === name;
      this.format({ "data-align": isPlaced ? "" : name, style: isPlaced ? "" : style });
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
