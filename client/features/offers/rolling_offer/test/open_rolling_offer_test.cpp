/*
 * Tests the opening of the rolling offer from the command to the visible screen. The fixture's
 * fakes hold back their answers, so a test releases the rewards list, the catalog and the logo one
 * by one and checks the state in between. The cases cover the order of requests, the reported
 * errors, cancellation and the wait for the logo.
 */
#include "client/features/offers/rolling_offer/test/rolling_offer_fixture.h"
#include "client/features/payments/kit/app_store_error.h"

namespace qs::offers {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using views::ViewDefinitions;

class OpenRollingOfferTest : public RollingOfferFixture {
 protected:
  void Open() { _stage.Container().Resolve<IOpenRollingOfferCommand>()->Execute("lobby"); }
  // Steps the stage before it looks, so a false result means that the screen stayed closed even
  // after some time had passed.
  bool Opens() {
    _stage.Step(10);
    return IsOpen(ViewDefinitions::RollingOfferHomeView);
  }
};

TEST_F(OpenRollingOfferTest, RefreshesTheOfferFirst) {
  Run({Free(1), Free(2), Free(3)});
  Open();
  EXPECT_TRUE(IsLoading());
  // The catalog is requested only after the uncollected rewards have arrived, so this answer has
  // to come before the check of Reloaded.
  _api->AnswerList({});
  EXPECT_THAT(_store->Reloaded, ElementsAre("rolling_offer"));
  EXPECT_FALSE(Opens());
  _store->Reload->Dispatch();
  // Checked before the next step of the stage: loading ends together with the last request, not
  // with the opening of the screen.
  EXPECT_FALSE(IsLoading());
  EXPECT_TRUE(Opens());
  const auto& opened = _analytics->Events.back();
  EXPECT_EQ(opened.ActionType, "feature_view_opened");
  EXPECT_EQ(opened.Location, "lobby");
}

TEST_F(OpenRollingOfferTest, ReportsWhatKeepsItFromOpening) {
  const auto failure = std::make_exception_ptr(Exception("offline"));
  // The payment error sits inside another exception, so this case passes only if the inner one is
  // recognised too.
  const auto disabled = std::make_exception_ptr(
      Exception("no catalog", std::make_exception_ptr(payments::AppStoreError(
                                  "no account on this device", payments::ErrorType::PaymentNotAllowed))));
  const std::vector<std::shared_ptr<missions::Objective>> whole = {Free(1), Paid(2), Free(3)};
  // A separate objective, because clearing the rewards of one in the whole list would spoil the
  // cases that use it.
  const auto withoutRewards = Free(3);
  withoutRewards->Rewards.clear();
  enum class Fails { Nothing, Missions, Rewards, Catalog };
  const struct {
    std::vector<std::shared_ptr<missions::Objective>> Cards;
    Fails What;
    std::exception_ptr Failure;
    const char* Error;  // null if the offer opens
    bool Restarts;
  } cases[] = {
      {whole, Fails::Missions, failure, "ERROR_ROLLING_OFFER_MISSIONS_NOT_AVAILABLE", false},
      {whole, Fails::Rewards, failure, "ERROR_ROLLING_OFFER_GET_UNCOLLECTED_REWARDS_FAILED_ERROR", false},
      {whole, Fails::Catalog, failure, "ERROR_PAYMENT_LOAD_CATALOG", true},
      {{Free(1), Free(2)}, Fails::Nothing, nullptr, "ERROR_ROLLING_OFFER_NOT_ENOUGH_OFFERS", true},
      {{Free(1), Paid(3), withoutRewards}, Fails::Nothing, nullptr, "ERROR_ROLLING_OFFER_MISSING_STORE_PRODUCT", true},
      {{Free(1), Paid(2), withoutRewards}, Fails::Nothing, nullptr, "ERROR_ROLLING_OFFER_MISSING_REWARDS", true},
      {whole, Fails::Catalog, disabled, nullptr, false},
  };
  // Only product 2 is on sale, so Paid(3) finds none. The third card of that case also lacks
  // rewards, but the second card's fault comes first and is the one reported.
  Sell(2);
  for (const auto& each : cases) {
    SCOPED_TRACE(each.Error ? each.Error : "opens");
    Run(each.Cards);
    // Without this, Reported and Reports[0] would still see the errors of the case before.
    _stage.Errors().Reports.clear();
    _missions->Failure = each.What == Fails::Missions ? each.Failure : nullptr;
    Open();
    // If the missions fail, the command ends before it asks for the rewards, so there is no
    // request to answer. If the rewards fail, the catalog is not requested either.
    if (each.What == Fails::Rewards) {
      _api->Lists.back().TrySetException(each.Failure);
    } else if (each.What != Fails::Missions) {
      _api->AnswerList({});
      each.What == Fails::Catalog ? _store->Reload->ReportFail(each.Failure) : _store->Reload->Dispatch();
    }
    EXPECT_FALSE(IsLoading());
    EXPECT_EQ(Opens(), !each.Error);
    EXPECT_THAT(Reported(), each.Error ? testing::Matcher<Strings>(ElementsAre(each.Error)) : IsEmpty());
    // An opening case leaves no report, so each.Error is checked before Reports is indexed.
    const bool restarts = each.Error && _stage.Errors().Reports[0].Callback == _stage.Restarts().RestartAction();
    EXPECT_EQ(restarts, each.Restarts);
  }
}

TEST_F(OpenRollingOfferTest, SaysNothingWhenARestartEndsItsRequests) {
  Run({Free(1), Free(2), Free(3)});
  Open();
  // Cancelled rather than failed: the command ends and its loading state with it, but the player
  // is told nothing.
  _api->Lists.back().TrySetCancelled();
  EXPECT_FALSE(IsLoading());
  EXPECT_THAT(Reported(), IsEmpty());
}

TEST_F(OpenRollingOfferTest, WaitsForItsLogo) {
  enum class Comes { AtOnce, Later, Never };
  for (const auto when : {Comes::AtOnce, Comes::Later, Comes::Never}) {
    SCOPED_TRACE(static_cast<int>(when));
    const auto mission = MakeOffer({Free(1), Free(2), Free(3)});
    mission->ImageUrl = "https://logo";
    UpdateMissions({mission});
    const auto picture = Make<Texture>(2, 2);
    _neighbours->Logo = Make<Promise<std::shared_ptr<Texture>>>();
    // Dispatched before the command runs, so the picture is already there when it is asked for.
    if (when == Comes::AtOnce) _neighbours->Logo->Dispatch(picture);
    Open();
    _api->AnswerList({});
    _store->Reload->Dispatch();
    if (when != Comes::AtOnce) {
      EXPECT_FALSE(Opens());
      EXPECT_TRUE(IsOpen(ViewDefinitions::RollingOfferLoadingScreen));
    }
    if (when == Comes::Later) _neighbours->Logo->Dispatch(picture);
    if (when == Comes::Never) _neighbours->Logo->ReportFail(std::make_exception_ptr(Exception("no picture")));
    // Stops the test if the screen is missing, since CurrentHome needs it. A logo that fails must
    // not keep the offer closed.
    ASSERT_TRUE(Opens());
    EXPECT_FALSE(IsOpen(ViewDefinitions::RollingOfferLoadingScreen));
    auto& home = CurrentHome();
    // Expects the very same texture object, and for a failed download a different one or none.
    EXPECT_EQ(home.MarketingLogo->GetTexture() == picture, when != Comes::Never);
    _stage.Views().CloseView(home);
    // The next round expects the home screen to be closed at first, so this one has to be gone
    // before it starts.
    _stage.WaitUntil([&] { return !IsOpen(ViewDefinitions::RollingOfferHomeView); });
  }
}

}  // namespace
}  // namespace qs::offers
