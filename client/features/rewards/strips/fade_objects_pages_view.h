#pragma once

#include <cstddef>
#include <vector>

#include "client/features/rewards/strips/current_reward_indicator_view.h"
#include "engine/motion/easing.h"
#include "engine/motion/sequence.h"
#include "engine/ui/canvas_group.h"

namespace qs::rewards {

// Shows objects in pages, which change by themselves.
class FadeObjectsPagesView final : public Component {
 public:
  Setting<int> ObjectsPerPage{"_objectsPerPage", 3};
  Setting<float> DelayToStart{"_delayToStart"};
  Setting<float> DelayBetweenPages{"_delayBetweenPages", 3};
  Setting<bool> ExpandFirstTime{"_expandFirstTime"};  // the objects pop in one by one when first shown
  Setting<float> ExpandDuration{"_expandDuration", 0.3f};
  Setting<Easing> ExpandEase{"_expandEase"};
  Setting<bool> ShouldFadeOut{"_shouldFadeOut"};
  Setting<float> FadeOutDuration{"_fadeOutDuration", 0.3f};
  Setting<float> AlphaToFadeOut{"_alphaToFadeOut"};
  Setting<float> AlphaToEnableNextPage{"_alphaToEnableNextPage"};  // the next page shows once this one is as faint
  Setting<Easing> FadeEase{"_fadeEase"};
  Setting<bool> ShouldFadeIn{"_shouldFadeIn"};
  Setting<float> FadeInDuration{"_fadeInDuration", 0.3f};
  Setting<Easing> FadeInEase{"_fadeInEase"};
  Ref<GameObject> ObjectContainer{"_objectContainer"};
  Ref<GameObject> IndicatorContainer{"_indicatorContainer"};
  TemplateRef<CanvasGroup> PageTemplate{"_pageTemplate"};
  TemplateRef<CurrentRewardIndicatorView> IndicatorTemplate{"_indicatorTemplate"};
  TemplateRef<GameObject> SeparatorTemplate{"_separatorTemplate", Presence::Optional};

  // Takes the objects into its pages. Call it once.
  void Initialize(const std::vector<Handle<GameObject>>& objects);
  void PauseAnimations();
  void ResumeAnimations();
  // Ends all movement.
  void Dispose();

 private:
  void OnDestroyed() override { Dispose(); }

  void AddPage(const std::vector<Handle<GameObject>>& objects, std::size_t begin, std::size_t end);
  void ShowPages();
  Sequence MakeChangePageSequence();
  void ChangePage(std::size_t next);
  void ShowPage(std::size_t index);
  void ExpandObjectsOf(const GameObject& page);

  std::vector<Handle<CanvasGroup>> _pages;
  std::vector<Handle<CurrentRewardIndicatorView>> _indicators;
  Tween _delayedStart;
  Tween _changePage;
  Tween _expand;
  std::size_t _currentPage = 0;
  bool _isFirstTimeReveal = true;
};

}  // namespace qs::rewards
