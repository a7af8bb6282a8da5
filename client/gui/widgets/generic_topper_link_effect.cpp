#include "engine/scene/component.h"

namespace qs::widgets {

// A marker component for templates. It does nothing.
class GenericTopperLinkEffect final : public Component {};

}  // namespace qs::widgets

template class qs::KnownComponent<qs::widgets::GenericTopperLinkEffect>;
