import { useEffect, useState } from "react";
import { classNames } from "../../../ui/layout/classNames";
import ImagePreview from "../../../ui/media/ImagePreview";
import "./exercises.css";

/** Milliseconds from one frame to the next; the last 500 fade. */
const frameTime = 1700;

/** The frames of a movement, over and over. */
export default function ImageSlideshow({ slides = [] }: { slides?: { url?: string }[] }) {
  const [shown, setShown] = useState(0);
  const [isHeld, setHeld] = useState(false);
  const count = slides.length;
  useEffect(() => {
    if (count < 2 || isHeld) return;
    const next = setInterval(() => setShown((index) => (index + 1) % count), frameTime);
    return () => clearInterval(next);
  }, [count, isHeld]);

  if (count === 0) return null;
  return (
    <div className="slideshow" onPointerEnter={() => setHeld(true)} onPointerLeave={() => setHeld(false)}>
      {slides.map(({ url }, index) => (
        <ImagePreview
          key={index}
          url={url}
          className={classNames("slide", index === shown % count && "slide-shown")}
        />
      ))}
    </div>
  );
}
