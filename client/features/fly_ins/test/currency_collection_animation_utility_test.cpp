/*
 * Tests the promise of the currency animation against a fake model, where the test itself triggers
 * the landing and the end of the wallet synchronisation. The promise must wait for both, in that
 * order.
 */
#include "client/features/fly_ins/currency_collection_animation_utility.h"

#include <gmock/gmock.h>

#include "client/features/fly_ins/collection_animation_payload.h"
#include "client/features/fly_ins/testing/fake_collection_animation_model.h"

namespace qs::effects {
namespace {

using FakeModel = FakeCollectionAnimationModel;

TEST(CurrencyCollectionAnimationTest, EndsWhenTheBalanceIsRight) {
  FakeModel model;
  auto gems = Make<CurrencyCollectionAnimationUtility>(model, Vector3(1, 2), CollectionItemType::Gems, true);
  int done = 0;
  gems->CreateCollectionAnimation()->Then([&] { ++done; });
  EXPECT_EQ(model.Flying->From, Vector3(1, 2));
  EXPECT_TRUE(model.Flying->IsInSequentialAnimation);
  gems.reset();  // the utility may be destroyed during the flight
  model.Flying->AnimationCompleteCallback();
  // Landing alone is not enough; the caller is told when the wallet's promise is dispatched.
  EXPECT_EQ(done, 0);
  model.Wallet->Dispatch();
  EXPECT_EQ(done, 1);
}

TEST(CurrencyCollectionAnimationTest, EndsAtOnceWhenNothingFliesAndNeverOnceDisposed) {
  FakeModel model;
  const auto gems = Make<CurrencyCollectionAnimationUtility>(model, Vector3(), CollectionItemType::Coins, false);
  const auto other = std::make_shared<CollectionAnimationPayload>();
  EXPECT_NE(other->AnimationId, CollectionAnimationPayload().AnimationId);
  other->CollectionItemType = CollectionItemType::Gems;
  // Replaces the payload made by the constructor, so the type becomes Gems, the one the fake
  // expects in SynchronizeWallet.
  gems->SetupPayload(other);
  int done = 0;
  gems->CreateCollectionAnimation()->Then([&] { ++done; });
  EXPECT_EQ(model.Flying, other);
  // The flight and the synchronisation still run to their end, but the listener has been removed
  // and done stays 0.
  gems->Dispose();
  other->AnimationCompleteCallback();
  model.Wallet->Dispatch();
  EXPECT_EQ(done, 0);

  model.CanFly = false;
  EXPECT_EQ(gems->CreateCollectionAnimation()->State(), PromiseState::Fulfilled);
}

// When the item lands inside the creating call, the utility goes by whether anything is still in
// flight: if not, it returns a fulfilled promise without touching the wallet; if so, it
// synchronises first.
TEST(CurrencyCollectionAnimationTest, SynchronisesAfterLandingAtOnceOnlyWhileOthersFly) {
  FakeModel model;
  model.LandsAtOnce = true;
  model.CanFly = false;
  const auto gems = Make<CurrencyCollectionAnimationUtility>(model, Vector3(), CollectionItemType::Gems, false);
  EXPECT_EQ(gems->CreateCollectionAnimation()->State(), PromiseState::Fulfilled);
  EXPECT_FALSE(model.Wallet);

  model.CanFly = true;
  const auto done = gems->CreateCollectionAnimation();
  ASSERT_TRUE(model.Wallet);
  model.Wallet->Dispatch();
  EXPECT_EQ(done->State(), PromiseState::Fulfilled);
}

}  // namespace
}  // namespace qs::effects
