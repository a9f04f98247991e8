import ResponsiveDialog from "../../ui/components/ResponsiveDialog";
import LaterPart from "../../ui/later/LaterPart";

export default function ManagedLayoutDialog(props: { opts?: object; open: boolean; close: () => void }) {
  return (
    <ResponsiveDialog open={props.open} close={props.close}>
      <LaterPart name="This form" />
    </ResponsiveDialog>
  );
}
