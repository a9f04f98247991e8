import { useSession } from "../../core/server/useSession";
import type { Dispatch } from "../../dispatch/record/Dispatch";
import { DispatchLabelModel } from "../../dispatch/service/DispatchLabelModel";
import { tellIfRefused } from "../../dispatch/service/tellIfRefused";
import MenuRow from "../../ui/menus/MenuRow";
import { useDispatchChanges } from "../cards/useDispatchChanges";

/** The org's labels for dispatches; a touch puts one on this dispatch or takes it off. */
export default function DispatchLabelToggles({ dispatch }: { dispatch: Dispatch }) {
  useDispatchChanges(dispatch.id);
  const labels = useSession().getDispatchLabels();
  const toggle = (labelId: string, isOn: boolean) => {
    if (!dispatch.id) return;
    const model = new DispatchLabelModel();
    void tellIfRefused(isOn ? model.remove(dispatch.id, labelId) : model.add(dispatch.id, labelId));
  };
  return labels.map((label) => {
    if (!label?.id) return null;
    const { id, name, color } = label;
    const isOn = DispatchLabelModel.hasLabel(id, dispatch);
    return (
      <MenuRow
        key={id}
        text={name ?? ""}
        color={(isOn && color) || "#eee"}
        isCurrent={isOn}
        onClick={() => toggle(id, isOn)}
      />
    );
  });
}
