/*
 * Turns stored text into HTML, shows it through InnerHtml and puts a player behind it for each
 * media address that the rendering found. Links and pictures in that HTML have no React handlers,
 * so one click handler around them sorts the taps: wiki links first, then other links, then
 * pictures, and the rest goes to relay.
 */
import {
  type CSSProperties,
  isValidElement,
  type KeyboardEvent,
  type MouseEvent,
  type ReactElement,
  type ReactNode,
  useEffect,
  useMemo,
  useRef,
} from "react";
import { useIntl } from "react-intl";
import { useEnlargedImage } from "../media/useEnlargedImage";
import InnerHtml from "./InnerHtml";
import { openTappedLink } from "./openTappedLink";
import RichTextMedia from "./RichTextMedia";
import { type RichTextOptions, renderRichText } from "./renderRichText";

type Tap = MouseEvent<HTMLElement> | KeyboardEvent<HTMLElement>;

type RichTextViewProps = RichTextOptions & {
  /** Stored text; an element is shown as it is. */
  text?: string | ReactElement | null;
  /** False shows no players. */
  videos?: boolean;
  tag?: string;
  className?: string;
  styles?: CSSProperties;
  /**
   * Takes the place of the light box: where it is given, taps on pictures come here, whatever
   * zoomImages says.
   */
  zoom?: (tap: Tap) => void;
  zoomImages?: boolean;
  /** Gets every tap that the view doesn't handle itself. */
  relay?: (tap: MouseEvent<HTMLElement>) => void;
  allowSelect?: boolean;
  /** Stands just before the text. */
  adornment?: ReactNode;
  openWiki?: (id: string) => void;
};

/** Stored text on the screen, with its links, pictures and players. */
export default function RichTextView(props: RichTextViewProps) {
  const { text } = props;
  // Empty text shows nothing, not even the adornment. The hooks live in RenderedText, since they
  // may not follow an early return.
  if (!text) return null;
  return isValidElement(text) ? text : <RenderedText {...props} text={String(text)} />;
}

function RenderedText(props: RichTextViewProps & { text: string }) {
  const { text, truncate, linkify, linebreak, skipMarkdown, inlineMarkdown, isTyped, prefix, postfix } =
    props;
  const { videos, tag, className, styles, zoom, zoomImages, relay, allowSelect, adornment, openWiki } = props;
  // Lists each option by itself, because the props are a new object at each render and would have
  // the text rendered anew every time.
  const { html, media } = useMemo(
    () =>
      renderRichText(text, {
        truncate,
        linkify,
        linebreak,
        skipMarkdown,
        inlineMarkdown,
        isTyped,
        prefix,
        postfix,
      }),
    [text, truncate, linkify, linebreak, skipMarkdown, inlineMarkdown, isTyped, prefix, postfix],
  );
  const { enlarge, lightBox } = useEnlargedImage();
  const element = useRef<HTMLElement>(null);
  const canZoom = Boolean(zoom || zoomImages);
  const pictureName = useIntl().formatMessage({ id: "image", defaultMessage: "Picture" });

  // Pictures in stored text know nothing of the keyboard.
  // biome-ignore lint/correctness/useExhaustiveDependencies: new HTML brings new pictures
  useEffect(() => {
    if (!canZoom) return;
    for (const image of element.current?.querySelectorAll("img") ?? []) {
      image.tabIndex = 0;
      image.setAttribute("role", "button");
      // An empty description counts as a missing one: a button needs a name, and the light box
      // gets the same words.
      image.alt ||= pictureName;
    }
  }, [html, canZoom]);

  // Keeps the tap from the card around the text. currentSrc is empty until the browser has picked
  // a source, and then src serves.
  const openImage = (image: HTMLImageElement, tap: Tap) => {
    tap.stopPropagation();
    if (zoom) zoom(tap);
    else enlarge(image.currentSrc || image.src, image.alt);
  };

  const handleTap = (tap: MouseEvent<HTMLElement>) => {
    const target = tap.target as Element;
    const link = target.closest("a");
    // Must come before openTappedLink, which would send "wiki" to the native bridge as an address.
    // The id is in data-value: "wiki:First steps|a1" calls openWiki with "a1".
    if (link?.getAttribute("href") === "wiki") {
      tap.preventDefault();
      tap.stopPropagation();
      openWiki?.(link.dataset.value ?? "");
      return;
    }
    // True for links without an address too, so a picture inside a link never gets enlarged.
    if (openTappedLink(tap)) return;
    // Taps on audio and video elements go nowhere else, as they work the player's own controls.
    if (target instanceof HTMLImageElement && canZoom) openImage(target, tap);
    else if (!(target instanceof HTMLMediaElement)) relay?.(tap);
  };

  return (
    <span className={allowSelect ? "selectable" : undefined}>
      {adornment}
      <InnerHtml
        ref={element}
        html={html}
        tag={tag}
        className={`rich-text${canZoom ? " can-zoom" : ""} ${className ?? ""}`}
        style={styles}
        onClick={handleTap}
        onKeyDown={(event) => {
          if (!canZoom || event.key !== "Enter" || !(event.target instanceof HTMLImageElement)) return;
          openImage(event.target, event);
        }}
      />
      {videos !== false && media.map((url, index) => <RichTextMedia key={`${index}${url}`} url={url} />)}
      {lightBox}
    </span>
  );
}
