#pragma once

#include "client/features/charms/assets/shards_assets_configuration.h"
#include "client/features/charms/reveal/ui/charms_shards_top_bar.h"
#include "client/features/charms/reveal/ui/reveal_summary_fragments_controller.h"
#include "client/features/charms/reveal/ui/reveal_summon_fragments_controller.h"
#include "client/features/charms/reveal/ui/shards_summon_tooltip.h"
#include "client/features/charms/reveal/ui/summon_button.h"
#include "client/gui/views/root_view.h"

namespace qs::charms {

struct CharmsUpgradeResult;

// Reveals the fragments of a summon and then, in a summary, what they have done for the charms. The ways out appear at
// its end.
class FragmentRevealView final : public views::RootView {
 public:
  Ref<RevealSummonFragmentsController> Summon{"_revealSummonFragmentsController"};
  Ref<RevealSummaryFragmentsController> Summary{"_revealSummaryFragmentsController"};
  Ref<Animator> ScreenAnimator{"_animator"};
  Ref<Button> SkipButton{"_skipButton"};
  Ref<Button> ContinueButton{"_continueButton"};
  Ref<Button> BackButton{"_backButton"};
  Ref<Button> CharmsHubButton{"_charmsHubButton"};
  Ref<SummonButton> TradeButton{"_summonButton"};
  Ref<ShardsSummonTooltip> TradeButtonTooltip{"_summonButtonTooltip"};
  Asset<ShardsAssetsConfiguration> ShardIcons{"_shardsAssetsConfiguration"};
  Ref<CharmsShardsTopBarView> TopBar{"_topBar"};

  void Initialize() override;

  void SetResult(const CharmsUpgradeResult& result, const RevealArt& art);
  // Offers the same summon again. Without this call there is no button for it.
  void SetupTradeButton(const DisplayTradeActionData& offer);
  // Plays the opening animation, and then the summon.
  void ShowStartViewAnimation();
  void ShowSummary();
  // Leaves the summon out.
  void ShowSummaryFinal();
  void ShowGetMoreShardsTooltip() { TradeButtonTooltip->Show(TradeButton->Owner()); }

 private:
  void OnSkipClicked();
  void ShowSequenceButtons(bool canSkip, bool canContinue);
  void ShowExitButtons(bool areShown);
  Task<> StartSummary();

  Handle<RevealSequence> _currentSequence;
};

}  // namespace qs::charms
