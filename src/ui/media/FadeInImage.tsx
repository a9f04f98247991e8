import { type CSSProperties, useEffect, useLayoutEffect, useRef, useState } from "react";

type FadeInImageProps = {
  /** Addresses, tried in this order. */
  sources: (string | null | undefined)[];
  alt?: string;
  style?: CSSProperties;
  /** Milliseconds. */
  fadeTime?: number;
  onLoad?: (image: HTMLImageElement) => void;
  /** None of the addresses gave an image. */
  onFail?: () => void;
};

/** An image that loads once it comes near the screen, and stays invisible until one of its addresses has loaded. */
export default function FadeInImage(props: FadeInImageProps) {
  const { sources, alt = "", style, fadeTime = 800, onLoad, onFail } = props;
  const addresses = [...new Set(sources.filter((source): source is string => Boolean(source)))];
  const list = addresses.join("\n");
  const [tried, setTried] = useState({ list, index: 0, isLoaded: false });
  const current = tried.list === list ? tried : { list, index: 0, isLoaded: false };
  const image = useRef<HTMLImageElement>(null);

  const show = () => {
    if (current.isLoaded || !image.current) return;
    setTried({ ...current, isLoaded: true });
    onLoad?.(image.current);
  };
  // A picture that the browser has already can be complete before React listens, and is never away.
  useLayoutEffect(() => {
    if (image.current?.complete && image.current.naturalWidth > 0) show();
  });

  const source = addresses[current.index];
  const isDrawn = Boolean(source);
  // As long as a picture may still load, the browser keeps it, and with it the whole page that it stood in.
  useEffect(() => {
    const element = isDrawn ? image.current : null;
    return () => {
      if (element && !element.complete) element.src = "data:,";
    };
  }, [isDrawn]);
  if (!source) return null;
  return (
    <img
      ref={image}
      src={source}
      alt={alt}
      loading="lazy"
      style={{ transition: `opacity ${fadeTime}ms ease-out`, opacity: current.isLoaded ? 1 : 0, ...style }}
      onLoad={show}
      onError={() => {
        setTried({ list, index: current.index + 1, isLoaded: false });
        if (current.index + 1 >= addresses.length) onFail?.();
      }}
    />
  );
}
