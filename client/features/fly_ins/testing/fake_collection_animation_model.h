/*
 * Stands in for the collection animation model in tests of code that starts a single flight. It
 * records the payload and the wallet promise, so a test can call the landing callback and dispatch
 * the promise when it chooses, while two flags set what the caller sees. The remaining members do
 * nothing or return a fixed value, apart from FlyThroughPayload, which throws.
 */
#pragma once

#include <gtest/gtest.h>

#include <cstdint>
#include <memory>
#include <utility>
#include <vector>

#include "base/object.h"
#include "base/promise.h"
#include "client/features/fly_ins/collection_animation_model.h"
#include "client/features/fly_ins/collection_animation_payload.h"

namespace qs::effects {

// Flies nothing. The test decides whether something flies, and when it lands.
class FakeCollectionAnimationModel final : public Object, public ICollectionAnimationModel {
 public:
  void CreateCollectionAnimation(Payload payload, std::int64_t amount) override {
    EXPECT_EQ(amount, 0);
    Flying = std::move(payload);
    // Runs the callback the payload has at this moment, before the caller gets control back and
    // can replace it.
    if (LandsAtOnce) Flying->AnimationCompleteCallback();
  }
  bool HasActiveCollectionAnimation() const override { return CanFly; }
  std::shared_ptr<IPromise<>> SynchronizeWallet(CollectionItemType type) override {
    EXPECT_EQ(type, CollectionItemType::Gems);
    // Makes a new promise for each call, so Wallet refers to the latest synchronisation and stays
    // null if there was none.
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
  // Shares the payload with the caller, so a callback set after the creating call is the one a
  // test runs through it.
  Payload Flying;
  std::shared_ptr<Promise<>> Wallet;
};

}  // namespace qs::effects
