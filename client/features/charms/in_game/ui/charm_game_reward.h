#pragma once

#include <memory>
#include <string>

#include "engine/graphics/material.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"

namespace qs::charms {

// A reward that floats up in a game: an icon, a plus sign and an amount.
class CharmGameReward final : public Component {
 public:
  Ref<Image> Icon{"_icon"};
  Ref<Text> Amount{"_amountText"};
  Ref<Text> Plus{"_plusText"};
  Ref<CanvasGroup> Group{"_canvasGroup"};

  // Without a material the texts look as in the template.
  void Initialize(std::shared_ptr<const Sprite> icon, std::string text, const std::shared_ptr<Material>& material) {
    Icon->SetSprite(std::move(icon));
    Amount->SetText(std::move(text));
    Amount->SetMaterial(material);
    Plus->SetMaterial(material);
  }
};

}  // namespace qs::charms
