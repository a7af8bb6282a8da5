/*
 * Switches the screen between two sequences, the summon and the summary, and shows the buttons
 * that fit each phase. SetResult has to come first, as it fills both sequences and picks the one
 * that a skip applies to. The opening animation then starts the summon, ShowSummary moves on to
 * the summary, and the end of the summary brings the exit buttons.
 */
#include "client/features/charms/reveal/ui/fragment_reveal_view.h"

#include "client/features/charms/models/charms_upgrade_result.h"
#include "engine/motion/animator_script.h"

namespace qs::charms {
namespace {

constexpr AnimatorHash kAssetLoaded = "Loaded";
constexpr AnimatorHash kShowView = "ShowView";

// The comma operator drops what Add returns and yields true, so the script is registered during
// static initialization.
const bool kRevealOpensWithoutArt = (AnimatorScript::Add(AnimatorStimulus::Trigger(kAssetLoaded), kShowView), true);

}  // namespace

void FragmentRevealView::Initialize() {
  ScreenAnimator->AddListener(kShowView, {this, [this] { Summon->Start(); }});
  Summon->Finished += {this, [this] { ShowSequenceButtons(false, true); }};
  Summary->Finished += {this, [this] {
                          ShowSequenceButtons(false, false);
                          ShowExitButtons(true);
                        }};
  SkipButton->Clicked += {this, &FragmentRevealView::OnSkipClicked};
  ShowSequenceButtons(true, false);
  ShowExitButtons(false);
  // Until SetResult there is no current sequence that OnSkipClicked could skip.
  SkipButton->Interactable = false;
  TopBar->ShardsViewStage = ShardsViewStages::SUMMON_SUMMARY;
  TopBar->Owner().SetActive(false);
  TradeButtonTooltip->Hide();
}

void FragmentRevealView::ShowSequenceButtons(bool canSkip, bool canContinue) {
  SkipButton->Owner().SetActive(canSkip);
  ContinueButton->Owner().SetActive(canContinue);
}

void FragmentRevealView::ShowExitButtons(bool areShown) {
  BackButton->Owner().SetActive(areShown);
  CharmsHubButton->Owner().SetActive(areShown);
  // Without SetupTradeButton the button has no trade action and stays hidden.
  TradeButton->Owner().SetActive(areShown && TradeButton->TradeActionId());
}

void FragmentRevealView::SetResult(const CharmsUpgradeResult& result, const RevealArt& art) {
  Summon->SetFragments(result.FragmentsData, art);
  Summary->SetFragments(result.SummaryFragmentsData, art);
  _currentSequence = Summon.Get();
  SkipButton->Interactable = true;
}

void FragmentRevealView::SetupTradeButton(const DisplayTradeActionData& offer) {
  const auto icon = ShardIcons->GetIcon(offer.TradeActionData.ShardType);
  TradeButton->Initialize(offer, icon);
  TradeButtonTooltip->SetupView(icon);
}

void FragmentRevealView::ShowStartViewAnimation() { ScreenAnimator->SetTrigger(kAssetLoaded); }

void FragmentRevealView::OnSkipClicked() {
  ScreenAnimator->SetTrigger("Skip");
  _currentSequence->Skip();
}

void FragmentRevealView::ShowSummary() {
  TopBar->Owner().SetActive(true);
  // Set before the summon's fragments are hidden, so a skip in the meantime already ends the
  // summary. The Start that follows then does nothing.
  _currentSequence = Summary.Get();
  ShowSequenceButtons(true, false);
  Spawn(StartSummary());
}

Task<> FragmentRevealView::StartSummary() {
  co_await Summon->HideFragments();
  Summary->Start();
}

void FragmentRevealView::ShowSummaryFinal() {
  // Skipping raises the summon's Finished at once, which shows the continue button; ShowSummary
  // then replaces it with the skip button. Needs SetResult to have run.
  OnSkipClicked();
  ShowSummary();
}

}  // namespace qs::charms
