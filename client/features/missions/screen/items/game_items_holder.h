#pragma once

#include <vector>

#include "engine/motion/easing.h"
#include "engine/scene/fields.h"

namespace qs::missions {

// Expands a list of games: its frame grows while the games appear one after another.
class GameItemsHolder final : public Component {
 public:
  Setting<Easing> Ease{"_ease", Easing::OutCubic};
  Setting<float> Duration{"_duration", 1};                // until the frame has its full height
  Setting<float> ElementDuration{"_elementDuration", 1};  // of one game's appearance
  Setting<float> BaseSize{"_baseSize"};                   // the frame's height while collapsed
  Ref<RectTransform> ParentTransform{"ParentTransform"};  // the frame

  // From top to bottom.
  const std::vector<Handle<GameObject>>& GameItemViews() const { return _items; }
  void SetGameItemViews(std::vector<Handle<GameObject>> items);

  bool IsExpanded() const { return _isExpanded; }
  void SetIsExpanded(bool isExpanded);
  // Collapses without the animation.
  void HideImmediately();

 private:
  void OnEnabled() override { Sample(); }
  void OnStart() override { Sample(); }
  void OnUpdate(float seconds) override;
  void OnDisabled() override { HideImmediately(); }
  void PlaceItems();
  void Sample();
  // From this object's origin to the bottom of the last item.
  float Depth() const;

  std::vector<Handle<GameObject>> _items;
  bool _isExpanded = false;
  float _progress = 0;  // in seconds
  float _lastSampledProgress = 0;
};

}  // namespace qs::missions
