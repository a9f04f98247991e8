import { Slide, type SlideProps } from "@mui/material";

/** How the phone's full-screen dialogs and sheets come in. */
export default function SlideUp(props: SlideProps) {
  return <Slide {...props} direction="up" />;
}
