/*
 * Joins the dial, the purchase panel, the consoles and the receipt into one screen and passes the
 * player's clicks on as events. A new selection can start on the dial or at the plus and minus
 * buttons, and each path updates the parts that did not start it. Setup must come before events
 * that carry an index, because the sounds look up the tier in the stored model. After a purchase
 * the receipt is filled at once, but it appears only when the animator reports the end of the
 * ship's leap.
 */
#include "client/features/offers/dial_a_deal/ui/dial_a_deal_main_view.h"

#include <algorithm>

#include "client/features/payments/store/store_product.h"
#include "engine/scene/game_object.h"

namespace qs::offers {
namespace {

// The lambda runs during static initialisation, and the constant exists only to make it run. It
// pairs the animator's start with the end of the introduction, and the purchase trigger with the
// event that reveals the receipt.
const bool kDialMovesWithoutArt = [] {
  AnimatorScript::Add(AnimatorStimulus::Start(), DialADealMainView::IntroAnimationFinished);
  AnimatorScript::Add(AnimatorStimulus::Trigger(DialADealMainView::PurchaseSuccessful),
                      DialADealMainView::ShipLeapAnimationFinished);
  return true;
}();

}  // namespace

void DialADealMainView::Initialize() {
  BaseClosableView::Initialize();
  Expiry->SetExpiryButtonVisibility(false);
  Receipt->Owner().SetActive(false);
  Dial->SegmentChanged += {this, &DialADealMainView::ChangeProduct};
  Purchase->ProductChanged += {this, &DialADealMainView::ChangeSegment};
  Purchase->PurchaseProduct += {this, &DialADealMainView::OnPurchaseClicked};
  Purchase->PlusButtonClicked += {this, &DialADealMainView::OnPlusClicked};
  Purchase->MinusButtonClicked += {this, &DialADealMainView::OnMinusClicked};
  Expiry->OkClicked += {this, [this] { ExpiryViewClosed(); }};
  Receipt->ClaimRewards += {this, &DialADealMainView::OnClaimClicked};
  InfoButton->Clicked += {this, [this] { OpenOddsInfo(); }};
  ScreenAnimator->AddListener(IntroAnimationFinished, {this, &DialADealMainView::OnIntroFinished});
  ScreenAnimator->AddListener(ShipLeapAnimationFinished, {this, &DialADealMainView::OnShipLeapFinished});
}

void DialADealMainView::Setup(DialADealViewModel model) {
  _model = std::move(model);
  DealTimer->Owner().SetActive(_model.HasExpiry);
  InfoButton->Owner().SetActive(_model.HasRewardPacks);
  InfoButton->Interactable = false;
  Dial->Initialize(_model.Products, _model.DefaultProductIndex);
  Purchase->Initialize(_model.Products, _model.DefaultProductIndex, _model.PurchasesDisabled);
  Consoles->Initialize(static_cast<int>(_model.Products.size()), _model.DefaultProductIndex);
}

Task<> DialADealMainView::AnimateSegmentsAndConsole(CancellationToken removed) {
  co_await Dial->AnimateSegments(removed);
  // The screen may be gone after the wait, so the animator is touched only if the token is not
  // cancelled.
  if (!removed.IsCancelled()) ScreenAnimator->SetTrigger(ShowCtaButtons);
}

void DialADealMainView::SetExpiryViewVisibility(bool isVisible) {
  Expiry->SetExpiryButtonVisibility(isVisible);
  if (isVisible) Dial->DealExpired();
}

void DialADealMainView::ShowPaymentsReceiptView(const std::vector<std::shared_ptr<api::shared::IAward>>& awards,
                                                const std::string& productId) {
  const auto bought = std::ranges::find(_model.Products, productId,
                                        [](const DialADealProduct& each) { return each.Product->ProductId(); });
  // A product that is not in the model gets the expired index instead of a tier.
  Receipt->SetRewards(awards,
                      bought == _model.Products.end() ? DialADealCoinsView::DealExpiredIndex : bought->RelativeTier);
  Dial->DealExpired();
  ScreenAnimator->SetTrigger(PurchaseSuccessful);
}

// The dial has already moved, so only the other parts follow. SelectProduct raises no event, so
// the change does not come back through ChangeSegment.
void DialADealMainView::ChangeProduct(int index) {
  PlaySegmentSound(index);
  Purchase->SelectProduct(index);
  Consoles->SetSelectedIndex(index);
}

// Plays no sound, because the plus or minus handler has already done so: the panel raises that
// event before ProductChanged.
void DialADealMainView::ChangeSegment(int index) {
  Dial->SelectSegment(index);
  Consoles->SetSelectedIndex(index);
}

void DialADealMainView::OnPlusClicked(int index) {
  PlaySegmentSound(index);
  PlusClicked(index);
}

void DialADealMainView::OnMinusClicked(int index) {
  PlaySegmentSound(index);
  MinusClicked(index);
}

void DialADealMainView::OnPurchaseClicked(const std::string& productId, int index) {
  Sounds->PlayPurchaseSound();
  PurchaseProduct(productId, index);
}

void DialADealMainView::OnClaimClicked(Vector3 position) {
  Sounds->PlayClaimSound();
  ClaimRewards(position);
}

void DialADealMainView::PlaySegmentSound(int index) {
  // Throws if the index is outside the products.
  Sounds->PlaySegmentChangedSound(_model.Products.at(index).RelativeTier);
}

}  // namespace qs::offers
