#pragma once

#include <memory>

#include "client/gui/widgets/selectable_object.h"
#include "engine/assets/asset_field.h"
#include "engine/motion/timers.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"

namespace qs::charms {

// Tells that the player lacks shards, and leads to the shop. Hides after a while, or when he touches something else.
class ShardsSummonTooltip final : public Component {
 public:
  static constexpr float TooltipShowingDuration = 3;  // seconds

  Ref<Image> ShardIcon{"_shardIcon"};
  Ref<Button> BuyButton{"_buyButton"};

  void SetupView(std::shared_ptr<const Sprite> shardIcon) { ShardIcon->SetSprite(std::move(shardIcon)); }
  // Puts it on the button, at its place in the template.
  void Show(GameObject& button);
  void Hide();

 private:
  void OnCreated() override;

  Handle<widgets::SelectableObject> _selection;
  Timer _hiding;
};

}  // namespace qs::charms
