#pragma once

#include <string>
#include <vector>

#include "client/features/minigames/whack_a_mole/ui/moles_field_view.h"
#include "engine/graphics/sprite.h"
#include "engine/ui/canvas.h"
#include "engine/ui/image.h"

namespace qs::whack_a_mole {

// The stage that is being played, over the map. Each showing gets a new field.
class MoleGameView final : public Component {
 public:
  Event<int> MolePressed;  // these carry the hole
  Event<int> MoleHitCompleted;

  Ref<Canvas> FieldCanvas{"_canvas"};  // the field is drawn on its sorting layer
  Ref<Image> Background{"_backgroundImage"};
  // One for each stage. Stages beyond the list have the first.
  Setting<std::vector<std::string>> BackgroundTags{"_backgroundTags"};
  FieldList<Asset<const Sprite>> FallbackBackgrounds{"_fallbackBackgrounds"};
  TemplateRef<MolesFieldView> FieldTemplate{"_molesFieldTemplate"};
  Ref<GameObject> FieldParent{"_molesContainer"};

  void Show(const std::vector<MoleConfig>& moles, int stage);
  void Hide();
  void HitMole(int index);
  void SetInteraction(bool isInteractable);

 private:
  std::shared_ptr<const Sprite> BackgroundOf(std::size_t stage) const;
  void RemoveField();

  Handle<MolesFieldView> _field;
};

}  // namespace qs::whack_a_mole
