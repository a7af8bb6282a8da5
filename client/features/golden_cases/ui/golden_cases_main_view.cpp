/*
 * Draws the board from a state and a model, and turns the player's taps into events for its
 * listener. SetState and the two methods that take a new model end in UpdateSubviews, which
 * derives the header, the top bar and the purchase elements anew. The longer movements are
 * coroutines that change state between animations, so their order decides what the player sees and
 * when he can tap. Initialize leaves the cases and the purchase button locked. EnableCaseSelection
 * later unlocks the cases, and the listener unlocks the button.
 */
#include "client/features/golden_cases/ui/golden_cases_main_view.h"

#include <algorithm>
#include <utility>

#include "api/shared/records.h"
#include "client/features/store/store_product_extensions.h"
#include "engine/assets/skeleton_rule.h"
#include "engine/device/random.h"
#include "engine/platform.h"
#include "engine/scene/game_object.h"

namespace qs::golden_cases {
namespace {

using enum GoldenCaseViewState;

// Runs during static initialization and sets the number of entries under _goldenCases to the
// number of cases on a board.
[[maybe_unused]] const bool kBoardIsComplete =
    AmendSkeleton<GoldenCasesMainView>("_goldenCases", {.Count = static_cast<int>(GoldenCasesDto::GoldenCasesCount)});

// Null if the state has no header.
const char* HeaderOf(GoldenCaseViewState state) {
  switch (state) {
    case PurchaseFirst:
      return "GOLDENCASES:SCREEN_DESCRIPTION_PURCHASE_FIRST";
    case PickFirst:
      return "GOLDENCASES:SCREEN_DESCRIPTION_PICK_FIRST";
    case Open:
      return "GOLDENCASES:SCREEN_DESCRIPTION_OPEN";
    case ReadyForCollection:
      return "GOLDENCASES:SCREEN_DESCRIPTION_COLLECT";
    case RefillAfterRegularWin:
      return "GOLDENCASES:SCREEN_DESCRIPTION_BOOSTED";
    case PurchaseRepeat:
      return "GOLDENCASES:SCREEN_DESCRIPTION_PURCHASE_REPEAT";
    case PickRepeat:
      return "GOLDENCASES:SCREEN_DESCRIPTION_PICK_REPEAT";
    case RefillAfterJackpot:
      return "GOLDENCASES:SCREEN_DESCRIPTION_JACKPOT";
    default:
      return nullptr;
  }
}

bool TextShowsNumber(GoldenCaseViewState state) {
  return state == RefillAfterRegularWin || state == PurchaseRepeat || state == PickRepeat;
}

bool ShowPurchaseElements(GoldenCaseViewState state) {
  // None shows the timer and the buttons of the top bar too, although the purchase button itself
  // stays hidden in that state.
  return state == None || state == PurchaseFirst || state == PurchaseRepeat;
}

}  // namespace

void GoldenCaseTopBarView::UpdateView(GoldenCaseViewState state, int currentStage) {
  Coins->SetTopbarActive(state == ReadyForCollection);
  for (GameObject* each : {Timer.Get(), InfoButton.Get(), CloseButton.Get()}) {
    each->SetActive(ShowPurchaseElements(state));
  }
  const char* header = HeaderOf(state);
  Header->Owner().SetActive(header != nullptr);
  if (!header) return;
  // The number is left out in the first stage: PickRepeat in stage 3 passes 3 to the text, in
  // stage 1 it passes nothing.
  if (currentStage >= 2 && TextShowsNumber(state)) {
    Header->Translate(header, {currentStage});
  } else {
    Header->Translate(header);
  }
}

void GoldenCasesPaymentButtonView::SetPurchaseButtonVisibility(bool isVisible) {
  DisclaimerFooter->SetActive(isVisible);
  PurchaseButton->Owner().SetActive(isVisible);
}

void GoldenCasesMainView::Initialize() {
  BaseClosableView::Initialize();
  Reveal->Initialize(*CoinPiles, *Sounds);
  for (const auto& each : Cases) {
    each->Initialize(*CoinPiles);
    each->CaseSelected += {this, &GoldenCasesMainView::OnCaseSelected};
    each->CaseDance += {this, [this] { Sounds->PlaySound(Sounds->CaseDanceAfterSelect); }};
  }
  // Both locks stay on until the opening animation or the shuffle has ended.
  SetCasesInteractable(false);
  SetPurchaseButtonInteractable(false);
  Animations->Initialize(Cases);
  Payment->PurchaseButton->Clicked += {this, &GoldenCasesMainView::OnPurchaseButtonClicked};
  Reveal->ClaimPressed += {this, [this](const Prize& prize, Vector3 position) { ClaimRewards(prize, position); }};
  Reveal->SkipPressed += {this, [this] { OnSkipAnimationClicked(); }};
  // The finished reveal moves the screen to the state that shows the coins and the hint to
  // collect.
  Reveal->RevealFinished += {this, [this] { SetState(ReadyForCollection); }};
  InfoButton->Clicked += {this, [this] { OnInfoClicked(); }};
}

void GoldenCasesMainView::Configure(GoldenCasesViewModel model) {
  _model = std::move(model);
  UpdateSubviews();
  PopulateGoldenCases();
}

void GoldenCasesMainView::UpdateView(GoldenCasesViewModel model) {
  _model = std::move(model);
  UpdateSubviews();
  for (const auto& data : _model.GoldenCasesData.Cases) {
    // Cases are matched by the prize they hold and not by position, because a shuffle or swap has
    // moved the prizes around. A prize that no case holds yet is skipped here and can enter the
    // board in ConvertLowestCaseToJackpot.
    const auto holder =
        std::ranges::find(Cases, data.RewardId, [](const auto& each) { return each->ItemData().RewardId; });
    if (holder != Cases.end()) (*holder)->Clone(data);
  }
}

void GoldenCasesMainView::SetState(GoldenCaseViewState state) {
  _state = state;
  UpdateSubviews();
}

void GoldenCasesMainView::UpdateSubviews() {
  Payment->Price->SetText(_model.Product ? store::StoreProductExtensions::GetLocalizedPrice(*_model.Product) : "");
  TopBar->UpdateView(_state, _model.CurrentStage());
  Payment->SetPurchaseButtonVisibility(_state == PurchaseFirst || _state == PurchaseRepeat);
}

void GoldenCasesMainView::PopulateGoldenCases() {
  const auto& cases = _model.GoldenCasesData.Cases;
  // The shorter list sets the limit, so an empty board leaves the cases as they are.
  for (std::size_t i = 0; i < std::min(cases.size(), Cases.size()); ++i) Cases[i]->Configure(cases[i]);
}

void GoldenCasesMainView::SetPurchaseButtonInteractable(bool isInteractable) {
  // Without a product the button stays off, even if the caller asks for it to be on.
  Payment->PurchaseButton->Interactable = isInteractable && _model.Product;
}

void GoldenCasesMainView::SetCasesInteractable(bool areInteractable) {
  for (const auto& each : Cases) each->SetCaseInteractable(areInteractable);
}

void GoldenCasesMainView::UpdateCountdownTimer(TimeSpan timeLeft) {
  CountdownTimer->SetTime(timeLeft);
  // Expired has no header and is not a purchase state, so the timer, the top bar's buttons and the
  // purchase button disappear with it.
  if (timeLeft <= TimeSpan()) SetState(Expired);
}

void GoldenCasesMainView::OnPurchaseButtonClicked() {
  // Locked before the event goes out, so a second tap cannot start another purchase. The listener
  // has to unlock it again.
  SetPurchaseButtonInteractable(false);
  OnPurchaseClicked();
}

void GoldenCasesMainView::EnableCaseSelection() {
  SetState(_model.IsInFirstStage() ? PickFirst : PickRepeat);
  SetCasesInteractable(true);
}

void GoldenCasesMainView::OnCaseSelected(int id) {
  // Locked first, so that one round takes one pick.
  SetCasesInteractable(false);
  Sounds->PlaySound(Sounds->Select);
  SetState(Open);
  // Listeners get the index in Cases and not the id: a tap on the third case sends 2.
  const auto picked = std::ranges::find(Cases, id, [](const auto& each) { return each->ItemData().Id; });
  CaseSelected(static_cast<int>(picked - Cases.begin()));
}

void GoldenCasesMainView::RevealReward(GoldenCaseItemRank rank, Prize prize) {
  SetState(RewardReveal);
  Reveal->Show(rank, std::move(prize));
}

void GoldenCasesMainView::SwapSelectedCaseWithCaseWon(int position, const rewards::IUncollectedReward& prize) {
  // Looks for the case that holds the won prize by its reward id. If there is none, the board
  // stays as it is.
  const auto won = std::ranges::find(Cases, prize.Item->Id, [](const auto& each) { return each->ItemData().RewardId; });
  if (won != Cases.end()) SwapCases(**won, *Cases[position]);
}

void GoldenCasesMainView::SwapCases(GoldenCaseItem& one, GoldenCaseItem& other) {
  // This copy keeps the first case's data for the last line, because by then that case has taken
  // over the other's.
  const GoldenCaseItemDto data = one.ItemData();
  one.Clone(other.ItemData());
  other.Clone(data);
}

Task<> GoldenCasesMainView::OpenAllCases(CancellationToken token) {
  Sounds->PlaySound(Sounds->OpenAllCases);
  return Animations->OpenAllCases(token);
}

// The prizes change places while the cases are closed.
Task<> GoldenCasesMainView::ShuffleGoldenCases(CancellationToken token) {
  SetState(Shuffle);
  Sounds->PlaySound(Sounds->Shuffle);
  std::vector<GoldenCaseItemDto> data;
  // The data is copied out before it is mixed, since writing into the cases while reading from
  // them would lose some prizes and double others. The cases have their new data before the
  // animation starts.
  for (const auto& each : Cases) data.push_back(each->ItemData());
  Platform::Get<IRandom>().Shuffle(data);
  for (std::size_t i = 0; i < data.size(); ++i) Cases[i]->Configure(data[i]);
  return Animations->ShuffleCases(token);
}

Task<> GoldenCasesMainView::PlayCaseSelectionFlow(CancellationToken token) {
  // The cases react to taps only after both movements have ended, so nobody can pick during the
  // shuffle.
  co_await Animations->ShowAllCasesForSelection(token);
  co_await ShuffleGoldenCases(token);
  EnableCaseSelection();
}

Task<> GoldenCasesMainView::FadeAllCases(int position, CancellationToken token) {
  return Animations->FadeAllCases(Cases[position]->ItemData().Id, token);
}

Task<> GoldenCasesMainView::CloseRevealViewAfterRewardCollection(CancellationToken token) {
  // The view must stay visible until its closing movement has ended, so Hide comes last.
  co_await Reveal->HideAfterRewardCollection(token);
  Reveal->Hide();
}

Task<> GoldenCasesMainView::RefillCases(Prize prize, int position, CancellationToken token) {
  Animations->AnimateBackground();
  co_await Animations->ReInitCases(token);
  // The model already describes the next stage here, as UpdateView has to come before this call.
  // Being in the first stage therefore means that a jackpot has ended the last round.
  SetState(_model.IsInFirstStage() ? RefillAfterJackpot : RefillAfterRegularWin);
  if (_state == RefillAfterRegularWin) Sounds->PlaySound(Sounds->Refill);
  Sounds->PlaySound(Sounds->OpenAllCases);
  co_await Animations->RevealCasesForRefill(Cases[position]->ItemData().Id, token);
  // After a regular win the other cases keep their prizes and a single case changes. After a
  // jackpot the whole board is filled again further down instead.
  if (!IsJackpotCase(*prize)) co_await ConvertLowestCaseToJackpot(token);
  co_await Animations->RestartRound(token);
  co_await Animations->ReInitCases(token);
  if (IsJackpotCase(*prize)) PopulateGoldenCases();  // the chase has started anew
  SetState(_model.IsInFirstStage() ? PurchaseFirst : PurchaseRepeat);
  co_await OpenAllCases(token);
}

// The prize that was won is not in the new stage. A jackpot takes its place.
Task<> GoldenCasesMainView::ConvertLowestCaseToJackpot(CancellationToken token) {
  const auto& prizes = _model.GoldenCasesData.Cases;
  // The case is found by its missing prize, not by comparing amounts. If the cases hold prizes A,
  // B and C and the new stage lists A, C and D, the case with B is converted.
  const auto gone = std::ranges::find_if(Cases, [&](const auto& each) {
    return std::ranges::find(prizes, each->ItemData().RewardId, &GoldenCaseItemDto::RewardId) == prizes.end();
  });
  // If the new stage still lists the prize of every case, there is nothing to replace.
  if (gone == Cases.end()) co_return;
  // The new data is set only after the conversion has ended.
  co_await (*gone)->ConvertToJackpotCase(token);
  (*gone)->Clone(_model.JackpotCase());
}

Task<> GoldenCasesMainView::ResetRoundAfterReveal(CancellationToken token) {
  // No case was picked on this screen, so there is no refill to play and the board goes straight
  // back to being for sale.
  SetState(_model.IsInFirstStage() ? PurchaseFirst : PurchaseRepeat);
  Animations->AnimateBackground();
  return OpenAllCases(token);
}

}  // namespace qs::golden_cases
