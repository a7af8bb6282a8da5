#include "engine/scene/component.h"

namespace qs::widgets {

// Templates mark objects with this one. It does nothing.
class GenericTopperLinkEffect final : public Component {};

}  // namespace qs::widgets

template class qs::KnownComponent<qs::widgets::GenericTopperLinkEffect>;
