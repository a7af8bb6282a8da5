#include "client/features/fly_ins/currency_collection_animation_utility.h"

#include <gmock/gmock.h>

#include "client/features/fly_ins/collection_animation_model.h"
#include "client/features/fly_ins/collection_animation_payload.h"

namespace qs::effects {
namespace {

class FakeModel final : public ICollectionAnimationModel {
 public:
  void CreateCollectionAnimation(Payload payload, std::int64_t amount) override {
    EXPECT_EQ(amount, 0);
    Flying = std::move(payload);
    if (LandsAtOnce) Flying->AnimationCompleteCallback();
  }
  bool HasActiveCollectionAnimation() const override { return CanFly; }
  std::shared_ptr<IPromise<>> SynchronizeWallet(CollectionItemType type) override {
    EXPECT_EQ(type, CollectionItemType::Gems);
    Wallet = Make<Promise<>>();
    return Wallet;
  }

  collections::IBindableProperty<Payload>& FlyThroughPayload() override { throw Exception("nobody looks"); }
  bool CanCreateAnimation() const override { return true; }
  void SetCanCreateAnimation(bool) override {}
  RectTransform* GetTarget(CollectionItemType) const override { return nullptr; }
  void RegisterTarget(CollectionItemType, RectTransform&) override {}
  void RegisterTargets(const RecordList<AnimationTargetDefinition>&) override {}
  void RemoveTarget(CollectionItemType, RectTransform&) override {}
  void RegisterIncrementalCurrencyComponent(CollectionItemType, widgets::BaseIncrementalCurrencyComponent&) override {}
  void RemoveIncrementalCurrencyComponent(CollectionItemType, widgets::BaseIncrementalCurrencyComponent&) override {}
  void OnAnimationTargetsRemoved() override {}
  void CreateCollectionAnimations(const std::vector<Payload>&) override {}
  void CreateCollectionAnimationsWithOrientationChange(const std::vector<Payload>&) override {}
  void CompleteCollectionAnimation(Payload) override {}
  void SynchronizeAllWalletsDisplayBalances() override {}

  bool CanFly = true;
  bool LandsAtOnce = false;
  Payload Flying;
  std::shared_ptr<Promise<>> Wallet;
};

TEST(CurrencyCollectionAnimationTest, EndsWhenTheBalanceIsRight) {
  FakeModel model;
  auto gems = Make<CurrencyCollectionAnimationUtility>(model, Vector3(1, 2), CollectionItemType::Gems, true);
  int done = 0;
  gems->CreateCollectionAnimation()->Then([&] { ++done; });
  EXPECT_EQ(model.Flying->From, Vector3(1, 2));
  EXPECT_TRUE(model.Flying->IsInSequentialAnimation);
  gems.reset();  // the utility may be destroyed during the flight
  model.Flying->AnimationCompleteCallback();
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
  gems->SetupPayload(other);
  int done = 0;
  gems->CreateCollectionAnimation()->Then([&] { ++done; });
  EXPECT_EQ(model.Flying, other);
  gems->Dispose();
  other->AnimationCompleteCallback();
  model.Wallet->Dispatch();
  EXPECT_EQ(done, 0);

  model.CanFly = false;
  EXPECT_EQ(gems->CreateCollectionAnimation()->State(), PromiseState::Fulfilled);
}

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
