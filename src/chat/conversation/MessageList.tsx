import { Fragment, memo, type RefObject, useDeferredValue, useEffect, useRef, useState } from "react";
import { dayjs } from "../../core/support/dates/dates";
import type { Packet } from "../transport/Packet";
import ChatPacket from "./ChatPacket";
import type { ChatPanel } from "./ChatPanel";
import type { MessageBlock } from "./messageBlocks";
import { messageRow } from "./messageRow";
import type { Translations } from "./TranslateService";

type ListProps = {
  blocks: readonly MessageBlock[];
  panel: ChatPanel;
  /** Below this message begins what is unread. */
  lastRead?: string;
  kind?: string;
  /** Newest first, without days. */
  isActivity: boolean;
  scroller: RefObject<HTMLElement | null>;
};

/** Pixels beyond both edges within which messages are drawn. */
const reach = 2000;
/** So many blocks are there at once for whoever comes back to a long conversation. */
const firstBlocks = 3;

/** A conversation of any length, oldest first; only what is near is drawn. */
export default function MessageList({ blocks, lastRead, ...shared }: ListProps) {
  // The others follow, unless the conversation begins anew by then.
  const isWhole = useDeferredValue(true, false);
  const all = blocks.map(({ id, packets }, index) => (
    <Block
      key={id}
      packets={packets}
      older={blocks[index - 1]?.packets.at(-1)}
      newer={blocks[index + 1]?.packets[0]}
      first={isSameDay(packets[0], blocks[0]?.packets[0]) ? blocks[0]?.packets[0] : undefined}
      lastRead={lastRead && packets.some(({ key }) => key === lastRead) ? lastRead : undefined}
      {...shared}
    />
  ));
  const list = isWhole ? all : all.slice(-firstBlocks);
  return shared.isActivity ? list.reverse() : list;
}

type BlockProps = Omit<ListProps, "blocks"> & {
  packets: readonly Packet[];
  older?: Packet;
  newer?: Packet;
  /** The first message of all. No day stands above its own. */
  first?: Packet;
};

const isSameDay = (one?: Packet, other?: Packet) => dayjs(one?.time).isSame(other?.time, "day");

const Block = memo(function Block(props: BlockProps) {
  const { packets, older, newer, first, lastRead, isActivity, scroller, ...shared } = props;
  const element = useRef<HTMLDivElement>(null);
  // What was far from sight is still translated.
  const [translations, changeTranslations] = useState<Translations>({});
  const height = useFarHeight(element, scroller, packets);
  if (height !== undefined) return <div ref={element} style={{ height }} />;

  const rows = packets.map((packet, index) => {
    const { day, ...row } = messageRow(packet, packets[index - 1] ?? older, packets[index + 1] ?? newer);
    return (
      <Fragment key={packet.key}>
        {day && !isActivity && <div className="chat-divider">{day}</div>}
        <ChatPacket
          packet={packet}
          translation={translations[packet.key]}
          onTranslate={changeTranslations}
          isDated={isActivity || (first && isSameDay(packet, first))}
          {...row}
          {...shared}
        />
        {packet.key === lastRead && <hr className="chat-unread" />}
      </Fragment>
    );
  });
  return <div ref={element}>{isActivity ? rows.reverse() : rows}</div>;
});

/** Whoever listens to a recording can read other messages meanwhile. */
const isPlaying = (block: Element) =>
  [...block.querySelectorAll<HTMLMediaElement>("audio, video")].some(({ paused }) => !paused);

/** While a block is far from what is in sight, its height stands for it. Other messages in it are measured anew. */
function useFarHeight(
  element: RefObject<HTMLElement | null>,
  scroller: RefObject<HTMLElement | null>,
  packets: readonly Packet[],
): number | undefined {
  const [far, setFar] = useState<{ packets: readonly Packet[]; height: number }>();
  const drawn = useRef(packets);
  drawn.current = packets;

  useEffect(() => {
    const watch = new IntersectionObserver(
      ([entry]) => {
        const { isIntersecting, boundingClientRect, target } = entry!;
        const isNeeded = isIntersecting || isPlaying(target);
        setFar(isNeeded ? undefined : { packets: drawn.current, height: boundingClientRect.height });
      },
      { root: scroller.current, rootMargin: `${reach}px 0px` },
    );
    watch.observe(element.current!);
    return () => watch.disconnect();
  }, [element, scroller]);

  return far?.packets === packets ? far.height : undefined;
}
