import { styled } from "@mui/material";
import { type CSSProperties, type MouseEvent, useState } from "react";

export type FadingImageProps = {
  /** Addresses of the same picture, tried in this order. */
  sources: string[];
  alt: string;
  className?: string;
  style?: CSSProperties;
  /** Milliseconds from invisible to visible. */
  fade?: number;
  onLoad?: () => void;
  /** None of the addresses could be loaded. */
  onError?: () => void;
  onClick?: (event: MouseEvent) => void;
};

const Picture = styled("img")({
  transitionProperty: "opacity",
  transitionTimingFunction: "ease-out",
  "@media (prefers-reduced-motion: reduce)": { transition: "none" },
});

/** A picture that fades in once it is there. */
export default function FadingImage(props: FadingImageProps) {
  // The next picture starts from its own first address, and invisible.
  return <OnePicture key={props.sources.join("\n")} {...props} />;
}

function OnePicture({ sources, alt, fade = 800, style, onLoad, onError, ...rest }: FadingImageProps) {
  const [attempt, setAttempt] = useState(0);
  const [isLoaded, setLoaded] = useState(false);
  const source = sources[attempt];
  if (!source) return null;

  return (
    <Picture
      {...rest}
      src={source}
      alt={alt}
      style={{ transitionDuration: `${fade}ms`, ...style, opacity: isLoaded ? (style?.opacity ?? 1) : 0 }}
      onLoad={() => {
        setLoaded(true);
        onLoad?.();
      }}
      onError={() => {
        if (attempt + 1 < sources.length) setAttempt(attempt + 1);
        else onError?.();
      }}
    />
  );
}
