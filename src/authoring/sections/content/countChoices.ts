/*
 * Supplies the choices for counting and resting, so that an exercise's profiles and a workout's
 * changes to them use the same words.
 */
import type { FieldSpec } from "../../../ui/forms/FieldSpec";
import { choice } from "../choice";

/** What the sets of an exercise can be counted in. */
export const countUnits = ["seconds", "minutes", "repetitions", "kilometers", "jumps", "breaths", "steps"];

/**
 * Profiles pass "none" as the default; the exercises of a workout pass nothing, which leaves the
 * field without one.
 */
export const maxField = (shown?: string): FieldSpec =>
  choice("max", "admin.form.instance.max", ["failure", "deep-burn", "none"], shown);

/**
 * The arguments come before the two fixed choices: "seconds" gives seconds, left-right and none,
 * while no argument gives just the last two.
 */
export const restTypeField = (...types: string[]): FieldSpec =>
  choice("restType", "admin.form.instance.restType", [...types, "left-right", "none"]);
