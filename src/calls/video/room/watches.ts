/*
 * Turns the events of rooms, participants, publications and tracks into values that React draws.
 * Some hooks merely draw again at an event and read the live object anew. Others keep state of
 * their own, since the last speaker, the order of the others or a lost connection has to be
 * remembered between events. Subscriptions are made in effects and undone in their cleanup, so a
 * changed source is followed and the old one let go.
 */
import { useEffect, useReducer, useState } from "react";
import { isScreen } from "../service/trackNames";
import type {
  MediaTrack,
  Participant,
  TrackPublication,
  VideoEvents,
  VideoRoom,
} from "../service/VideoService";

/** Draws again at each of the events; what a room, participant or track says of itself is then read anew. */
function useEvents(source: VideoEvents | null | undefined, ...events: string[]): void {
  // The source stays the same object while its contents change, so a growing count is what makes
  // React draw.
  const [, redraw] = useReducer((count: number) => count + 1, 0);
  // The rest parameter is a new array at each drawing. Joined to a string it compares by value, so
  // the effect doesn't subscribe anew each time; names must therefore contain no comma.
  const names = events.join();
  useEffect(() => {
    if (!source) return;
    const list = names.split(",");
    for (const name of list) source.on(name, redraw);
    // Something may have happened since it was drawn.
    redraw();
    return () => {
      for (const name of list) source.off(name, redraw);
    };
  }, [source, names]);
}

/**
 * A missing room and any unknown state count as disconnected.
 */
export function useRoomStateWatch(room?: VideoRoom): "disconnected" | "connected" | "reconnecting" {
  useEvents(room, "disconnected", "reconnected", "reconnecting");
  const state = room?.state;
  return state === "connected" || state === "reconnecting" ? state : "disconnected";
}

/** Who shares a screen; the others go before the member. */
export function useScreenSharerWatch(room?: VideoRoom): Participant | undefined {
  useEvents(room, "trackPublished", "trackUnpublished", "participantDisconnected", "disconnected");
  // The room's events tell of the others' tracks; the member's own are heard on the local
  // participant.
  useEvents(room?.localParticipant, "trackPublished", "trackUnpublished");
  // The room object outlives its connection, so its participants no longer count then.
  if (!room || room.state === "disconnected") return undefined;
  return [...room.participants.values(), room.localParticipant].find((participant) =>
    [...participant.tracks.values()].some(isScreen),
  );
}

/** Who spoke last, until they leave. */
export function useDominantSpeakerWatch(room?: VideoRoom): Participant | undefined {
  const [speaker, setSpeaker] = useState<Participant>();
  useEffect(() => {
    // Whoever was speaking before the subscription brings no event, so they are taken from the
    // room.
    setSpeaker(room?.dominantSpeaker ?? undefined);
    if (!room) return;
    // Null means that nobody dominates now; the last speaker stays.
    const follow = (next: Participant | null) => next && setSpeaker(next);
    const forget = (left: Participant) => setSpeaker((now) => (now === left ? undefined : now));
    room.on("dominantSpeakerChanged", follow);
    room.on("participantDisconnected", forget);
    return () => {
      room.off("dominantSpeakerChanged", follow);
      room.off("participantDisconnected", forget);
    };
  }, [room]);
  return speaker;
}

/** The others: in the order in which they came, and whoever begins to speak moves to the front. */
export function useRemoteParticipantOrder(room?: VideoRoom): readonly Participant[] {
  const [order, setOrder] = useState<readonly Participant[]>([]);
  const speaker = useDominantSpeakerWatch(room);
  useEffect(() => {
    setOrder([...(room?.participants.values() ?? [])]);
    if (!room) return;
    const without = (list: readonly Participant[], one: Participant) => list.filter((other) => other !== one);
    // Taken out first, a newcomer who is already listed moves to the end instead of standing there
    // twice.
    const join = (newcomer: Participant) => setOrder((list) => [...without(list, newcomer), newcomer]);
    const leave = (leaver: Participant) => setOrder((list) => without(list, leaver));
    room.on("participantConnected", join);
    room.on("participantDisconnected", leave);
    return () => {
      room.off("participantConnected", join);
      room.off("participantDisconnected", leave);
    };
  }, [room]);
  useEffect(() => {
    if (!speaker) return;
    // With C speaking, A, B, C becomes C, A, B; if B follows, B, C, A. A speaker who isn't listed
    // changes nothing, and the same list causes no new drawing.
    setOrder((list) => (list.includes(speaker) ? [speaker, ...list.filter((one) => one !== speaker)] : list));
  }, [speaker]);
  return order;
}

export function usePublicationListWatch(participant: Participant): readonly TrackPublication[] {
  useEvents(participant, "trackPublished", "trackUnpublished");
  return [...participant.tracks.values()];
}

/**
 * Undefined until the track is subscribed, and again once the publication has lost it.
 */
export function useSubscribedTrackWatch(publication?: TrackPublication): MediaTrack | undefined {
  useEvents(publication, "subscribed", "unsubscribed");
  return publication?.track ?? undefined;
}

export function useTrackEnabledWatch(track?: MediaTrack): boolean {
  useEvents(track, "enabled", "disabled");
  return track?.isEnabled ?? false;
}

export function useSwitchedOffWatch(track?: MediaTrack): boolean {
  useEvents(track, "switchedOff", "switchedOn");
  return track?.isSwitchedOff ?? false;
}

/** 0 to 5, or nothing while it is unknown. */
export function useNetworkQualityWatch(participant: Participant): number | null {
  useEvents(participant, "networkQualityLevelChanged");
  return participant.networkQualityLevel;
}

export function useReconnectingWatch(participant: Participant): boolean {
  const [isReconnecting, setReconnecting] = useState(false);
  useEffect(() => {
    // Another participant doesn't inherit the lost connection of the one before.
    setReconnecting(false);
    const lose = () => setReconnecting(true);
    const find = () => setReconnecting(false);
    participant.on("reconnecting", lose);
    participant.on("reconnected", find);
    return () => {
      participant.off("reconnecting", lose);
      participant.off("reconnected", find);
    };
  }, [participant]);
  return isReconnecting;
}
