/*
 * Checks the offer's model without a view: tests publish missions, then read the flag, the end
 * time and the cards it derives from them. Cards are compared as short texts, so one expectation
 * covers id, kind, state and amounts. Catalog and waiting rewards come from the fixture, since
 * both help to decide what a card holds and whether it is claimed.
 */
#include "client/features/offers/rolling_offer/test/rolling_offer_fixture.h"

namespace qs::offers {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using enum RollingOfferCardState;

class RollingOfferModelTest : public RollingOfferFixture {
 protected:
  // "2 paid locked: 200", with the rewards' amounts.
  static std::string Describe(const RollingOfferCardData& card) {
    // Indexed by the number of the state, so the names have to stay in the order of the enum. A
    // card without rewards ends at the colon.
    const char* states[] = {"claimed", "unlocked", "locked"};
    std::string text = card.Id + (card.IsPaid ? " paid " : " free ") + states[static_cast<int>(card.State)] + ":";
    for (const auto& each : card.Rewards) {
      text += " " + std::to_string(rewards::RewardExtensions::GetAmount(each));
    }
    return text;
  }
  Strings Cards() {
    Strings cards;
    for (const auto& each : Offer().RollingOfferCardsData()) cards.push_back(Describe(*each));
    return cards;
  }
};

TEST_F(RollingOfferModelTest, IsOnWithAFlagAndThreeCards) {
  const auto first = MakeOffer({Free(1), Free(2), Free(3)});
  const auto second = MakeOffer({Free(1), Free(2), Free(3)});
  const auto daily = missions::MakeMission("daily", {Free(1), Free(2), Free(3)});
  const auto small = MakeOffer({Free(1), Free(2)});
  first->Id = 1;
  second->Id = 2;
  const struct {
    missions::MissionList Missions;
    bool HasFlag;
    bool IsOn;
  } cases[] = {{{daily, first, second}, true, true},
               {{first}, false, false},
               {{small, first}, true, false},
               {{daily}, true, false}};
  // The order of the cases matters: the first sets the id 1, and the others, which are off, must
  // keep it. With two offers the first counts. A small one in front turns the feature off even if
  // a full one follows, and its id 7 is not taken over.
  for (const auto& each : cases) {
    _flags->Enabled = each.HasFlag ? decltype(_flags->Enabled){"feature_rolling_offer"} : decltype(_flags->Enabled){};
    UpdateMissions(each.Missions);
    EXPECT_EQ(Offer().IsRollingOfferEnabled(), each.IsOn) << (&each - cases);
    EXPECT_EQ(Offer().MissionId(), 1) << "keeps the last offer's values";
  }
  // The last case is off, so there are no cards although the id is still known.
  EXPECT_THAT(Cards(), IsEmpty());
}

TEST_F(RollingOfferModelTest, EndsWithItsMissionOrItsTimeLimit) {
  const auto mission = MakeOffer({Free(1), Free(2), Free(3)});
  const auto hoursLeft = [&] {
    UpdateMissions({mission});
    // Rounded, as a plain cast would turn 0.999 hours into 0 if the clock moves on a little
    // between the calls.
    return static_cast<int>(std::round((Offer().EndTime() - _clock->Clock.Now()).TotalHours()));
  };
  EXPECT_EQ(hoursLeft(), 1);
  // The time limit replaces the mission's own end: 5 hours from now, not 1.
  mission->CompletionTimeEnabled = true;
  mission->CompletionDuration = TimeSpan::FromHours(5);
  EXPECT_EQ(hoursLeft(), 5);
  // Until there is a CompletionEndTime, the full duration is counted from the current time, so two
  // hours later it is still 5. Once set, that end counts.
  _clock->Clock.Resync(_clock->Clock.Now() + TimeSpan::FromHours(2));
  EXPECT_EQ(hoursLeft(), 5) << "it has not begun";
  mission->CompletionEndTime = _clock->Clock.Now() + TimeSpan::FromHours(3);
  EXPECT_EQ(hoursLeft(), 3);
}

TEST_F(RollingOfferModelTest, MakesACardOfEachObjective) {
  // Position 5 has no product, so that card has no amounts.
  Sell(4);
  Run({Free(1, Status::Completed), Free(2, Status::Completed), Free(3, Status::InProgress), Paid(4),
       Paid(5, Status::Completed)});
  Get<rewards::IUncollectedRewardsModel>().GetUncollectedRewards();
  // Card 2 is completed, but its 200 coins still wait, so it is not claimed. The model leaves it
  // locked, and opening the first unclaimed card is not part of this data.
  _api->AnswerList({rewards::samples::Uncollected(rewards::samples::Coins(200, 2))});
  EXPECT_THAT(Cards(), ElementsAre("1 free claimed: 100", "2 free locked: 200", "3 free locked: 300",
                                   "4 paid locked: 400", "5 paid claimed:"));
}

TEST_F(RollingOfferModelTest, TakesTheFirstProductThatItsObjectiveNames) {
  Sell(2);
  const auto paid = Paid(1);
  const auto products = std::make_shared<api::shared::EnumerableRequirement>();
  products->Type = api::shared::RequirementType::ProductIds;
  // The names are tried in the order of the objective, not of the catalog: "unknown" is passed
  // over and "deal2" wins over "deal1". The null condition before them has to be skipped.
  products->Value = {"unknown", "deal2", "deal1"};
  paid->Conditions = {nullptr, products};
  Run({paid, Free(2), Free(3)});
  EXPECT_EQ(Offer().RollingOfferCardsData().front()->StoreProduct->ProductId(), "deal2");
}

TEST_F(RollingOfferModelTest, ForgetsTheFormerAccountsOffer) {
  const auto mission = MakeOffer({Free(1), Free(2), Free(3)});
  // Gives the model a logo, an end and cards first, so that Reset has something to clear.
  mission->ImageUrl = "logo";
  UpdateMissions({mission});
  Offer().Reset();
  EXPECT_FALSE(Offer().IsRollingOfferEnabled());
  EXPECT_THAT(Cards(), IsEmpty());
  EXPECT_EQ(Offer().EndTime(), DateTime());
  EXPECT_EQ(Offer().DynamicMarketingLogoUrl(), "");
}

}  // namespace
}  // namespace qs::offers
