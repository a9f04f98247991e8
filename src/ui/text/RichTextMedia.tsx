import { useState } from "react";
import { useIntl } from "react-intl";
import OwnClicks from "../files/OwnClicks";
import MediaPlayer from "../media/MediaPlayer";

/** The player of an address that stands in a text. */
export default function RichTextMedia({ url }: { url: string }) {
  const [isBroken, setBroken] = useState(false);
  const { formatMessage } = useIntl();
  return (
    <OwnClicks>
      <div className="rich-text-media fade-in" style={{ animationDuration: "800ms" }}>
        {isBroken ? (
          <i
            role="img"
            aria-label={formatMessage({
              id: "video.unavailable",
              defaultMessage: "This video can't be played",
            })}
            className="fal fa-video-slash text-muted"
          />
        ) : (
          <MediaPlayer sources={[url]} onError={() => setBroken(true)} />
        )}
      </div>
    </OwnClicks>
  );
}
