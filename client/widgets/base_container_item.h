#pragma once

#include "engine/scene/component.h"

namespace qs::widgets {

// The base of the items that a container lays out.
class BaseContainerItem : public Component {};

}  // namespace qs::widgets
