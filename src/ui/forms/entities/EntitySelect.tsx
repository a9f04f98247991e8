import type { ReactNode } from "react";
import { FormattedMessage } from "react-intl";
import { byName } from "../../../core/server/byName";
import FieldSelect, { isSame } from "../choice/FieldSelect";
import { lostNameText } from "../choice/pluck";
import type { FieldWidgetProps } from "../FieldWidgetProps";
import type { ChoiceOption } from "../SelectOptions";

export type Entity = { id?: string | null; name?: string | null; handle?: string | null };

export type EntitySelectProps = FieldWidgetProps & {
  entities: readonly Entity[] | undefined;
  /** Whether the field can be without a value again. */
  canBeUnset?: boolean;
  /** What stands for an entity that lacks the member which is stored. */
  instead?: "id";
  /** Those that can be chosen; by itself, all of them. */
  offered?: readonly Entity[];
  /** What else is wrong with the stored value than that nothing has it. */
  fault?: ReactNode;
};

/**
 * Chooses one entity and stores one member of it. A stored value that no entity has stays visible as it is, also while
 * the list is still on its way.
 */
export default function EntitySelect(props: EntitySelectProps) {
  const { value, config, entities, canBeUnset, instead, offered = entities, fault } = props;
  const stored = value || undefined;
  const known = entities?.find((entity) => isNamed(entity, stored, propertyOf(props)));
  const options: ChoiceOption[] = entitiesWith(offered, propertyOf(props))
    .map((entity) => ({
      display: entity.name ?? "",
      value: member(entity, propertyOf(props)) ?? (instead && entity[instead]) ?? undefined,
    }))
    .filter((option) => canBeUnset || option.value !== undefined);
  if (stored !== undefined && !options.some((option) => isSame(option.value, stored))) {
    options.push({ display: known?.name ?? String(stored), value: stored });
  }
  const offersNone = canBeUnset && (stored === undefined || config?.allowClear);
  // "$.page" is the path of a value that names one.
  const isLost = stored !== undefined && entities !== undefined && !known && !String(stored).startsWith("$");
  return (
    <FieldSelect
      {...props}
      value={stored}
      options={options}
      offersNone={offersNone}
      fault={
        isLost ? (
          <FormattedMessage {...lostNameText} values={{ name: String(stored) }} />
        ) : (
          (fault ?? (stored === undefined && config?.needed))
        )
      }
    />
  );
}

/** Readers find most records by their ids as well as by their handles. */
export const isNamed = (entity: Entity, stored: unknown, property: string): boolean =>
  [member(entity, property), entity.id, entity.handle].some((name) => isSame(name, stored));

export function propertyOf({ config }: FieldWidgetProps): string {
  return config?.property || "id";
}

export function member(entity: Entity, property: string): unknown {
  return (entity as Record<string, unknown>)[property];
}

/** The entities that can be chosen, by name. An empty handle would be stored as no choice. */
export function entitiesWith(entities: readonly Entity[] | undefined, property: string): Entity[] {
  const lacks = (entity: Entity) => member(entity, property) === null || member(entity, property) === "";
  return (entities ?? []).filter((entity) => !lacks(entity)).sort(byName);
}
