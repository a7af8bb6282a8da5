#include "client/gui/views/legacy_view.h"
#include "engine/scene/fields.h"

namespace qs::effects {

// Only older templates have this component. The icons fly in the main scene's own layer.
class CollectionAnimationProperties final : public views::TemplateBehaviour {
 public:
  Ref<GameObject> AnimationCanvas{"AnimationCanvas"};
};

}  // namespace qs::effects

template class qs::KnownComponent<qs::effects::CollectionAnimationProperties>;
