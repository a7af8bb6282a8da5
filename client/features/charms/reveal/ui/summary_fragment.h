#pragma once

#include <memory>

#include "base/cancellation.h"
#include "base/task.h"
#include "client/features/charms/models/fragment_data.h"
#include "client/features/charms/reveal/impl/summary_progress.h"
#include "client/features/charms/reveal/ui/reveal_art.h"
#include "client/gui/widgets/base_progress_bar.h"
#include "client/gui/widgets/localizable.h"
#include "engine/motion/animator.h"
#include "engine/motion/easing.h"
#include "engine/motion/tween.h"
#include "engine/ui/text.h"

namespace qs::charms {

// The card of one charm in the summary: what its new fragments have achieved.
class SummaryFragment final : public Component {
 public:
  Ref<Animator> CardAnimator{"_animator"};
  Ref<Text> FragmentName{"_fragmentName"};
  Ref<Text> FragmentsAmount{"_fragmentsAmount"};
  Ref<Text> FragmentsDifference{"_fragmentsDifference"};
  Ref<Text> CharmLevel{"_charmLevel"};                                          // or the new uses
  Ref<widgets::Localizable> LevelReached{"_levelReached", Presence::Optional};  // hidden until the charm has risen
  Ref<widgets::BaseProgressBar> Bar{"_progressBar"};
  Ref<GameObject> FragmentParent{"_fragmentContainerParent"};
  Ref<Image> NewCharmImage{"_newCharmImage"};
  Setting<float> ProgressDuration{"_fragmentsProgressAnimationDuration", 0.8f};
  Setting<float> NewUsesProgressDuration{"_fragmentsLevelUpProgressAnimationDuration", 0.8f};
  Setting<Easing> ProgressEase{"_fragmentProgressAnimationEase"};
  Asset<AnimationClip> LevelIncreaseClip{"_levelIncreaseClip"};  // new uses are counted for as long as it plays
  Setting<Easing> LevelIncreaseEase{"_levelIncreaseEase"};

  void Initialize(std::shared_ptr<SummaryFragmentData> fragment, const RevealArt& art);

  // These end with their animations.
  Task<> Show(CancellationToken token);
  Task<> ShowAddedFragmentsAnimation(CancellationToken token);
  Task<> StartProgressAnimation(CancellationToken token);
  // Call it once the others are cancelled.
  void SkipAnimations();

 private:
  void OnCreated() override;
  Task<> Play(AnimatorHash animation, CancellationToken token);
  void ShowProgress(float progress);
  void ShowResult();
  void CountNewUses();
  void ShowNewUses(float progress);

  std::shared_ptr<SummaryFragmentData> _fragment;
  SummaryProgress _progress;
  Tween _newUses;
};

}  // namespace qs::charms
