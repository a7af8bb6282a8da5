/*
 * Checks the offer buttons shown beside a running slot game. The fixture enables the flag, moves
 * the app from the lobby to a game and turns two features on. ShowArea then builds the panel with
 * a deal button view and a direct offer view inside it, and the tests drive it through the menu,
 * the play events, folding and screen orientation. The panel's HasButton sums up whether either
 * view has something to show.
 */
#include "client/features/lobby/offers/crm_in_slot_model.h"
#include "client/features/lobby/offers/test/offers_stage.h"
#include "client/features/lobby/offers/ui/in_slot_views.h"
#include "client/gui/views/testing/fake_orientation_manager.h"

namespace qs::lobby {
namespace {

class InSlotTest : public testing::Test {
 protected:
  InSlotTest() {
    _stage.Flags->Enabled = {"feature_crm_in_slots"};
    // The stage starts in the lobby, but the model reports the area as available only during a
    // game.
    _stage.UiState().ChangeState(app::UIState::Lobby, app::UIState::Game);
    _stage.Features.RollingOffer->IsOn = _stage.Features.GoldenCases->IsOn = true;
    // In a slot the asset name ends in "_inslots", where the lobby's ends in "_inlobby".
    _stage.Remote->Bundles["dealbuttonsassets/summer"]["summer_inslots"] = GrowTemplate<DealButtonInSlotVariant>();
  }

  template <class DirectView = CrmDirectOfferButtonInSlotView>
  CrmInSlotView& ShowArea() {
    using enum api::crm::CrmUiElementType;
    // Both button views are moved under the area, so that they open as parts of one panel. All of
    // it must be in place before Show, which opens the template as it stands.
    GameObject& area = _stage.Prepare<CrmInSlotView>().Owner();
    _stage.Prepare<DealButtonInSlotView>().Owner().SetParent(&area);
    auto& direct = _stage.Prepare<DirectView>();
    direct.Owner().SetParent(&area);
    AddDirectButtons(direct, {{"rolling", RollingOffer}, {"chase", RewardChase}});
    return _stage.Show<CrmInSlotView>();
  }
  Button& DealButton() { return *_stage.Only<DealButtonInSlotVariant>().DealButton; }
  Button& DirectButton() { return *_stage.Only<CrmDirectOfferButton>().OfferButton; }

  OffersStage _stage;
  FakeDealsMenu& _deals = _stage.Deals;
};

TEST_F(InSlotTest, IsAvailableInAGameUnlessTheFlagOrTheExperimentForbidsIt) {
  const auto& model = _stage.Container().Get<ICrmInSlotModel>();
  EXPECT_TRUE(model.IsCrmInSlotAvailable()) << "outside the experiment";
  _stage.PublishInitData(R"({"ab_testing": [{"experiment_name": "crm_in_slots", "value": "disabled"}]})");
  EXPECT_FALSE(model.IsCrmInSlotAvailable());
  // Only the value "disabled" forbids the area. Another value, here "wide", allows it just as no
  // experiment does.
  _stage.PublishInitData(R"({"ab_testing": [{"experiment_name": "crm_in_slots", "value": "wide"}]})");
  EXPECT_TRUE(model.IsCrmInSlotAvailable());
  _stage.UiState().ChangeState(app::UIState::Game, app::UIState::Lobby);
  EXPECT_FALSE(model.IsCrmInSlotAvailable());

  // Back in a game and with the experiment allowing it, the cleared flag is the one thing left to
  // forbid the area. The button is still created, as Only finds it, but it is not live.
  _stage.UiState().ChangeState(app::UIState::Lobby, app::UIState::Game);
  _stage.Flags->Enabled.clear();
  _deals.Add("a", ImageBanner("summer"));
  ShowArea();
  EXPECT_FALSE(DealButton().IsLive());
}

TEST_F(InSlotTest, TheButtonFollowsThePlayAndTheFoldingOfThePanel) {
  _deals.Add("a", ImageBanner("summer"));
  CrmInSlotView& area = ShowArea();
  EXPECT_TRUE(area.HasButton.Value());
  _deals.CrmItemsUpdated();
  EXPECT_TRUE(area.HasButton.Value()) << "the empty direct-offer view must not drop the deal button";
  _stage.Around->PlayStarted();
  // During a play the button is locked and comes back once the play has ended.
  EXPECT_FALSE(DealButton().IsInteractable());
  _stage.Around->PlayEnded();
  EXPECT_TRUE(DealButton().IsInteractable() && DealButton().IsLive());

  area.Collapsed();
  EXPECT_FALSE(DealButton().IsLive());
  _deals.Remove("a");
  EXPECT_FALSE(area.HasButton.Value());
  // An offer that arrives while the panel is folded counts in HasButton, but its button is not
  // live until the panel unfolds.
  _deals.Add("b", DirectBanner(UiTarget("rolling_offer")));
  EXPECT_TRUE(area.HasButton.Value());
  EXPECT_FALSE(DirectButton().IsLive());
  area.UnCollapsed();
  EXPECT_TRUE(DirectButton().IsLive());
  _deals.Remove("b");
  EXPECT_FALSE(area.HasButton.Value());
}

TEST_F(InSlotTest, OpensOnlyTheFeaturesThatSuitASlot) {
  ShowArea();
  // This feature is on and has a template, so the button does appear. It is the click that has no
  // effect in a slot.
  _deals.Add("a", DirectBanner(UiTarget("reward_chase")));
  DirectButton().Click();
  EXPECT_THAT(_deals.Calls, IsEmpty());
  _deals.Add("a", DirectBanner(UiTarget("rolling_offer")));
  DirectButton().Click();
  EXPECT_THAT(_deals.Calls, ElementsAre("seen a", "open a"));
}

TEST_F(InSlotTest, APortraitGameAsksToRotateFirst) {
  app::BindSlot(_stage.Container(), "OpenViewBasedOnOrientationCommand");  // brings the prompt
  _stage.Orientation().Portrait = true;
  ShowArea<CrmDirectOfferButtonInPortraitSlotButtonView>();
  _deals.Add("a", DirectBanner(UiTarget("rolling_offer")));
  const GameObject& cover = *_stage.Only<CrmDirectOfferButtonInPortraitSlotButtonView>().LoadingPanel;
  EXPECT_FALSE(cover.IsActive());

  DirectButton().Click();
  // Leaves time for the prompt to come up. The offer must be neither marked as seen nor opened
  // until the prompt is confirmed.
  _stage.Wait(2);
  EXPECT_THAT(_deals.Calls, IsEmpty());
  _stage.Tap("_okButton");
  EXPECT_THAT(_deals.Calls, ElementsAre("seen a", "open a"));

  // The event with false raises the cover and the one with true lowers it, in line with the
  // uncovered start in portrait.
  _stage.Orientation().OrientationChanged(false);
  EXPECT_TRUE(cover.IsActive());
  _stage.Orientation().OrientationChanged(true);
  EXPECT_FALSE(cover.IsActive());
}

}  // namespace

}  // namespace qs::lobby
