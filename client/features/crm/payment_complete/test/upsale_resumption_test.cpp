/*
 * Checks the popup that resumes an upsale: it shows the enhanced awards with the resulting
 * balances, and its claim button closes it or first collects and reveals orbs. Each test writes
 * awards as JSON, which the helper puts into the result's upsale awards while the ordinary awards
 * stay empty. As with the other popups, done means both closed and with the catalogs unblocked.
 */
#include "client/features/crm/payment_complete/test/payment_complete_fixture.h"
#include "client/features/crm/payment_complete/ui/upsale_resumption_view.h"
#include "engine/testing/log_lines.h"

namespace qs::crm {
namespace {

using testing::Contains;
using testing::ElementsAre;
using testing::IsEmpty;
using views::ViewDefinitions;

// The amount is the one before doubling: 2000 coins give a final award of 4000, which is what the
// popup shows.
std::string Doubled(const std::string& type, int amount) {
  const std::string award = R"({"type": ")" + type + R"(", "award_data": {"amount": )";
  return R"({"base_award": )" + award + std::to_string(amount) + R"(}}, "final_awards": [)" + award +
         std::to_string(2 * amount) + R"(}}], "applied_enhancement": {"type": "multiplier", "amount": 2}})";
}
// Two orbs of a better kind instead of one.
constexpr const char* kOrbs = R"({
    "base_award": {"type": "reward_pack", "award_data": {"asset_id": "reward_pack_bronze", "amount": 1}},
    "applied_enhancement": {"type": "upgrade", "amount": 2,
        "award": {"type": "reward_pack", "award_data": {"asset_id": "reward_pack_gold", "amount": 1}}}})";

class UpsaleResumptionTest : public PaymentCompleteFixture {
 protected:
  using View = UpsaleResumptionView;

  View& Open(const std::vector<std::string>& awards, bool isAlreadyCompleted = false) {
    const auto result = Bought({}, "upsale_wheel");
    result->AlreadyCompleted = isAlreadyCompleted;
    // The awards are optional, so the list has to exist before anything is added to it.
    result->UpsaleAwards.emplace();
    for (const std::string& each : awards) {
      result->UpsaleAwards->push_back(api::Read<api::payments::UpsaleAwardsInfo>(each));
    }
    return PaymentCompleteFixture::Open<View>(ViewDefinitions::UpsaleResumptionPopup, result);
  }
  bool IsDone() {
    return !PaymentCompleteFixture::IsOpen(ViewDefinitions::UpsaleResumptionPopup) && !_neighbours->AreCatalogsBlocked;
  }
};

TEST_F(UpsaleResumptionTest, ShowsWhatWillBeAddedToTheBalances) {
  // The total is the displayed balance plus the doubled award: 1,000 + 4,000 = 5,000.
  Get<wallet::IWalletsModel>().IncrementDisplayBalance(wallet::CurrencyType::Coins, 1000);
  View& view = Open({Doubled("coins", 2000), Doubled("gems", 10)});
  EXPECT_THAT(_neighbours->Calls, ElementsAre("logged 2 of resumption"));
  EXPECT_EQ(_stage.TextOf(view.CoinProperties->AwardValueText), "4,000");
  EXPECT_EQ(_stage.TextOf(view.CoinProperties->TotalValueText), "5,000");
  EXPECT_EQ(_stage.TextOf(view.GemProperties->TotalValueText), "20");
  EXPECT_TRUE(view.CoinProperties->AwardElements[0]->IsActive());
  EXPECT_FALSE(view.ZarnelProperties->AwardElements[0]->IsActive());
  EXPECT_FALSE(view.OrbProperties->PlusContainer->IsActive());
  // Two awards need one plus sign between them, so only the first sign is on.
  EXPECT_TRUE(view.BundleElements[0]->IsActive());
  EXPECT_TRUE(view.PlusContainers[0]->IsActive());
  EXPECT_FALSE(view.PlusContainers[1]->IsActive()) << "nothing follows the last award";

  _stage.Tap(view.ClaimButton);
  _stage.Step(3);
  EXPECT_EQ(CoinCounter(), 5000);
  EXPECT_TRUE(IsDone());
}

TEST_F(UpsaleResumptionTest, ShowsTheBalancesOfACompletedPurchase) {
  View& view = Open({Doubled("coins", 2000)}, true);
  // The coins of a completed purchase are already in the balance, so the counter is right without
  // a claim. Adding the 4,000 again would give 9,000.
  EXPECT_EQ(CoinCounter(), 5000);
  EXPECT_EQ(_stage.TextOf(view.CoinProperties->AwardValueText), "4,000");
  EXPECT_EQ(_stage.TextOf(view.CoinProperties->TotalValueText), "5,000");
  EXPECT_FALSE(view.BundleElements[0]->IsActive());
}

TEST_F(UpsaleResumptionTest, RevealsOrbs) {
  const auto popup = GrowTemplate<View>();
  // The icon is changed in the template, which has to be registered before the popup is opened
  // from it.
  auto& gold = popup->Get<View>()->RewardPackIcons->AssetConfigs[1];
  gold.AssetId = "reward_pack_gold";
  _stage.Bundles().Add(ViewDefinitions::UpsaleResumptionPopup->LandscapeAssetPath, popup);
  View& view = Open({kOrbs});
  // These awards have no final list, so the count of 2 and the gold icon have to come from the
  // enhancement, not from the single bronze base award.
  EXPECT_EQ(_stage.TextOf(view.OrbProperties->AwardValueText), "2");
  EXPECT_EQ(view.OrbImage->GetSprite(), gold.Asset.Get());
  // The point is taken once, so that the second tap lands there whatever state the button is in by
  // then. Two quick taps must send one request.
  const Vector2 button = Reach::ForTap(view.ClaimButton->Owner()).Point;
  _stage.TapAt(button);
  _stage.TapAt(button);
  EXPECT_EQ(_api->Lists.size(), 1u);
  _api->AnswerList({BoughtPack()});
  _api->AnswerCollect(5100);
  EXPECT_THAT(_neighbours->Calls, Contains("reveal"));

  // The reveal had nothing to show, so nothing replaced the popup.
  _stage.Tap(view.ClaimButton);
  _stage.Step(3);
  EXPECT_TRUE(IsDone());
}

TEST_F(UpsaleResumptionTest, ClosesWithAWarningIfTheOrbsCannotBeCollected) {
  // Has to exist before the tap to catch the warning. Unlike in the promotion popup, the failure
  // ends as a log line, and no error is expected on the stage.
  const LogLines log(LogLevel::Warn);
  _stage.Tap(Open({kOrbs}).ClaimButton);
  _api->Lists.back().TrySetException(std::make_exception_ptr(Exception("no connection")));
  _stage.Step(3);
  EXPECT_TRUE(IsDone());
  EXPECT_THAT(log(), Contains(testing::HasSubstr("Upsale : Claim Rewards Failed no connection")));
}

}  // namespace
}  // namespace qs::crm
