/*
 * Turns taps on the toggles and summon buttons into events, and draws the offers it is given. The
 * first offer decides the shard type, and with it the scene objects and the icon for both the
 * buttons and the tooltip. To fade, the view sets the ViewOut trigger, and the animator event of
 * the same name then raises ViewFaded.
 */
#include "client/features/charms/reveal/ui/shards_view.h"

#include <algorithm>

#include "base/log/log.h"
#include "engine/motion/animator_script.h"
#include "engine/scene/game_object.h"
#include "engine/ui/canvas_group.h"

namespace qs::charms {
namespace {

// Registered during static initialisation. The comma expression leaves true as the value of the
// constant, whatever Add returns.
const bool kShardsFadeWithoutArt =
    (AnimatorScript::Add(AnimatorStimulus::Trigger(ShardsView::ViewOut), ShardsView::ViewOut), true);

}  // namespace

void ShardsView::Initialize() {
  BaseClosableView::Initialize();
  BasicToggle->OnClick += {this, [this] { SummonShardsTypeChoose(CharmsShardType::Normal); }};
  AdvancedToggle->OnClick += {this, [this] { SummonShardsTypeChoose(CharmsShardType::Special); }};
  ScreenAnimator->AddListener(ViewOut, {this, [this] { ViewFaded(); }});
  for (const auto& each : SummonButtons) each->ButtonClicked += {this, &ShardsView::OnSummonButtonClicked};
  SummonTooltip->Hide();
}

void ShardsView::SetTradeActionsData(const std::vector<DisplayTradeActionData>& offers) {
  if (offers.empty()) return;
  const CharmsShardType type = offers.front().TradeActionData.ShardType;
  ShowObjectsOf(type);
  const auto icon = ShardIcons->GetIcon(type);
  // The smaller count bounds the loop: with three offers and two buttons, the third offer is not
  // shown.
  const std::size_t count = std::min(offers.size(), SummonButtons.size());
  for (std::size_t i = 0; i < count; ++i) SummonButtons[i]->Initialize(offers[i], icon);
  SummonTooltip->SetupView(icon);
}

// An object can belong to both types.
void ShardsView::ShowObjectsOf(CharmsShardType type) {
  for (const auto& info : ShardsInfo) {
    // The objects of both types are hidden before those of one are shown. In a single pass, a
    // shared object could be shown for one entry and hidden again by the next.
    for (const auto& each : info->SceneObjects) each->SetActive(false);
  }
  for (const auto& info : ShardsInfo) {
    if (info->Type != type) continue;
    for (const auto& each : info->SceneObjects) each->SetActive(true);
  }
}

void ShardsView::FadeOut() {
  // Comes before the trigger, so that no second summon can be tapped during the fade.
  Owner().GetOrAdd<CanvasGroup>().Interactable = false;
  ScreenAnimator->SetTrigger(ViewOut);
}

void ShardsView::OnSummonButtonClicked(int tradeActionId) {
  // Stored before the event is raised, because a handler can ask for the tooltip at once, and that
  // looks up the button by this id.
  _lastClicked = tradeActionId;
  SummonClicked(tradeActionId);
}

void ShardsView::ShowGetMoreShardsTooltip() {
  const auto button =
      std::ranges::find(SummonButtons, _lastClicked, [](const auto& each) { return each->TradeActionId(); });
  if (button != SummonButtons.end()) return SummonTooltip->Show((*button)->Owner());
  Log::Warn(this, "No trade button found for TradeActionId {0}. Get More Shards Tooltip skipped", _lastClicked);
}

void ShardsView::SelectShardTypeToggle(CharmsShardType type) {
  (type == CharmsShardType::Special ? AdvancedToggle : BasicToggle)->SetAsSelected();
}

}  // namespace qs::charms
