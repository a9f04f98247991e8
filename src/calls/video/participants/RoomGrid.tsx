/*
 * Lays out the meeting: a rail with a tile for everyone, and beside it the featured participant. A
 * press on a tile pins its participant, which the main view then puts first.
 */
import { useVideo } from "../room/VideoProvider";
import { useRemoteParticipantOrder } from "../room/watches";
import FeaturedParticipant from "./FeaturedParticipant";
import ParticipantTile from "./ParticipantTile";

export default function RoomGrid() {
  return (
    <div className="video-grid">
      <ParticipantRail />
      <FeaturedParticipant />
    </div>
  );
}

function ParticipantRail() {
  const { room, pinned, pin } = useVideo();
  const others = useRemoteParticipantOrder(room);
  // Comes after the hooks, which must run in the same order on every render.
  if (!room) return null;
  return (
    <div className="video-rail">
      {[room.localParticipant, ...others].map((participant) => (
        <ParticipantTile
          key={participant.sid}
          participant={participant}
          isSelected={participant === pinned}
          onClick={() => pin(participant)}
        />
      ))}
    </div>
  );
}
