/*
 * Simulates purchases without a payments service, for a bundle with an upsale and for a piggy
 * bank. Starting a payment assembles the complete result at once, and a timer hands it to the
 * success listeners later. The timer callback keeps the processor alive until then and afterwards
 * drops the listeners. Neither processor ever reports a failure or a cancellation.
 */
#include "client/features/store/testing/fake_transaction_processors.h"

#include "api/payments/records.h"
#include "api/runtime/reader.h"
#include "api/shared/records.h"
#include "base/random_number_generator.h"
#include "client/features/payments/store/store_product.h"
#include "client/features/rewards/reveal/reward_pack_mock_creator.h"

namespace qs::store {
namespace {

using api::shared::AwardType;

// Describes three reels with 6, 8 and 4 possible enhancements. The probabilities are plain data
// here: the spin below does not weigh its choice by them.
constexpr const char* kOrbsUpsale = R"({"upsale_awards": [
    {"award": {"type": "coins", "award_data": {"amount": 0}}, "possible_enhancements": [
        {"type": "bonus", "amount": 1000, "probability": 0.4}, {"type": "bonus", "amount": 2000, "probability": 0.2},
        {"type": "bonus", "amount": 5000, "probability": 0.1}, {"type": "bonus", "amount": 10000, "probability": 0.01},
        {"type": "bonus", "amount": 20000, "probability": 0.001},
        {"type": "bonus", "amount": 50000, "probability": 0.0001}]},
    {"award": {"type": "gems", "award_data": {"amount": 1110}}, "possible_enhancements": [
        {"type": "bonus", "amount": 50000, "probability": 0.1}, {"type": "bonus", "amount": 200, "probability": 0.1},
        {"type": "bonus", "amount": 500, "probability": 0.1}, {"type": "bonus", "amount": 100, "probability": 0.1},
        {"type": "bonus", "amount": 300, "probability": 0.1}, {"type": "bonus", "amount": 0, "probability": 0.999},
        {"type": "bonus", "amount": 700, "probability": 0.0001}, {"type": "bonus", "amount": 0, "probability": 0.1}]},
    {"award": {"type": "reward_pack", "award_data": {"asset_id": "reward_pack_bronze"}}, "possible_enhancements": [
        {"type": "bonus", "probability": 0.1,
         "award": {"type": "reward_pack", "award_data": {"asset_id": "reward_pack_supernova", "amount": 2}}},
        {"type": "bonus", "probability": 0.1,
         "award": {"type": "reward_pack", "award_data": {"asset_id": "reward_pack_gold", "amount": 3}}},
        {"type": "bonus", "probability": 0.1,
         "award": {"type": "reward_pack", "award_data": {"asset_id": "reward_pack_silver", "amount": 5}}},
        {"type": "bonus", "probability": 0.1,
         "award": {"type": "reward_pack", "award_data": {"asset_id": "reward_pack_purple", "amount": 1}}}]}]})";

// Gives an award of any type a plain number as its data, the form that AmountOf expects.
std::shared_ptr<api::shared::IAward> MakeAward(AwardType type, std::int64_t amount) {
  auto award = std::make_shared<api::shared::TypedAward<api::shared::LongValue>>();
  award->Type = type;
  award->Data = std::make_shared<api::shared::LongValue>(api::shared::LongValue{amount});
  return award;
}

// Casting a reference throws std::bad_cast if the award holds another kind of data, so use it only
// on awards with a LongValue.
std::int64_t AmountOf(const api::shared::IAward& award) {
  return dynamic_cast<const api::shared::TypedAward<api::shared::LongValue>&>(award).Data->Amount;
}

std::shared_ptr<api::payments::IUpsaleAwardsInfo> SpinReel(api::payments::IUpsaleAward& award) {
  const auto& enhancements = award.PossibleEnhancements;
  // Picks by position alone, so an enhancement listed with 0.0001 is as eligible as one with 0.4.
  // The list must not be empty, and the size is one past the last index, so the generator has to
  // exclude its upper bound.
  const int landed = RandomNumberGenerator::RandomNumber(0, static_cast<int>(enhancements.size()));
  auto info = std::make_shared<api::payments::UpsaleAwardsInfo>();
  info->BaseAward = award.Award;
  info->AppliedEnhancement = enhancements[static_cast<std::size_t>(landed)];
  return info;
}

}  // namespace

void FakeBundleTransactionProcessor::ProcessPayment() {
  const auto offer = Make<payments::UpsaleOffer>(api::Read<api::payments::UpsaleOffer>(kOrbsUpsale));
  TransactionResult result{.ProductId = _transaction->ProductId,
                           .ProductType = _transaction->ProductType,
                           .Awards = _transaction->Awards,
                           .UpsaleOffer = offer};
  // The optional stays unset unless the upsale was bought, so listeners can tell "not bought" from
  // "bought". When bought, it gets one entry for each reel, in the order of the offer.
  if (_isUpsale) {
    result.UpsaleAwards.emplace();
    for (const auto& each : offer->Offer().UpsaleAwards) result.UpsaleAwards->push_back(SpinReel(*each));
  }
  // Holding the processor in the callback lets the caller forget it after the start. The result
  // becomes a shared constant, so all listeners see the same object.
  _timers.AfterSeconds(1, [self = Self(this), result = std::make_shared<const TransactionResult>(std::move(result))] {
    self->OnSuccess(result);
    // Comes after the report, or nobody would hear it. It also frees listeners that hold the
    // processor themselves.
    self->DropListeners();
  });
  // Changes the very offer that the listeners received in the result, so a view that is already
  // open can see the price arrive. It holds only the offer and does not depend on the processor
  // still being there.
  _timers.AfterSeconds(5, [offer] { offer->Update("$50", "USD", 50); });
}

FakePiggyBankTransactionProcessor::FakePiggyBankTransactionProcessor(utils::IRoutineRunner& timers,
                                                                     std::string productId, std::string productType,
                                                                     Awards awards, std::function<void()> onSuccess)
    : _timers(timers),
      _productId(std::move(productId)),
      _productType(std::move(productType)),
      _awards([&] {
        // Reads the member because the parameter has already been moved from; this relies on the
        // product type being declared before the awards. For a bundle the awards passed in are
        // ignored.
        if (_productType != "bundle") return std::move(awards);
        Awards random;
        // Creates one award for each of the three types, with amounts drawn between 100'000 and
        // 999'999.
        for (const AwardType each : {AwardType::Coins, AwardType::Gems, AwardType::Zarnel}) {
          random.push_back(MakeAward(each, RandomNumberGenerator::RandomNumber(100'000, 999'999)));
        }
        return random;
      }()),
      _onSuccess(std::move(onSuccess)) {}

void FakePiggyBankTransactionProcessor::ProcessPayment() {
  TransactionResult result{.ProductId = _productId, .ProductType = _productType, .Awards = _awards};
  // The bonus is half of each award, rounded down: 100'001 gives 50'000. Awards supplied by the
  // caller must therefore hold a LongValue too, otherwise AmountOf throws before anything is
  // scheduled.
  for (const auto& each : _awards) result.BonusAwards.push_back(MakeAward(each->Type, AmountOf(*each) / 2));
  const auto packs = rewards::RewardPackMockCreator::CreateRewardPacksPayload();
  // Flattens the packs of all collections into one list and keeps their order.
  for (const auto& each : packs->Collections()) {
    result.SpecialRewards.insert(result.SpecialRewards.end(), each.Packs.begin(), each.Packs.end());
  }
  _timers.AfterSeconds(1, [self = Self(this), result = std::make_shared<const TransactionResult>(std::move(result))] {
    self->OnSuccess(result);
    // The callback is optional, and calling an empty std::function would throw. It runs after the
    // listeners, the same order in which the real piggy bank processor is tested.
    if (self->_onSuccess) self->_onSuccess();
    self->DropListeners();
  });
}

}  // namespace qs::store
