/*
 * Shows a backdrop while an overlay exists: the watcher hands over its image when its children
 * change, the overlay switches it on, and either the overlay's destruction or an empty watcher
 * switches it off.
 */
#include "client/gui/widgets/overlay.h"

template class qs::KnownComponent<qs::widgets::Overlay>;
template class qs::KnownComponent<qs::widgets::OverlayWatcher>;

namespace qs::widgets {

void Overlay::SetImage(Image* image) {
  if (!image) return;
  _image = image;
  image->SetEnabled(true);
}

void Overlay::OnDestroyed() {
  if (_image) _image->SetEnabled(false);
}

void OverlayWatcher::OnChildrenChanged() {
  if (!Image) return;
  if (Owner().ChildCount() == 0) return Image->SetEnabled(false);
  if (auto* overlay = Owner().GetInChildren<IOverlay>()) overlay->SetImage(Image.Get());
}

}  // namespace qs::widgets
