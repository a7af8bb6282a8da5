/*
 * Registers view samples of the manual and the social claim popup. Each gets a default-constructed
 * bonus and a collection that succeeds at once, so no backend is needed.
 */
#include "client/features/bonuses/bonus_wrapper.h"
#include "client/gui/views/testing/view_sample.h"
#include "client/gui/views/view_definitions.h"

namespace qs::bonuses {
namespace {

using views::ViewDefinitions;
using views::ViewSample;

template <class T>
struct Gift final : IClaimBonusWrapper {
  std::shared_ptr<api::bonuses::IBonus> Bonus() const override { return std::make_shared<T>(); }
  Task<> Collect() override { return Task<>::FromResult(); }
};

template <class T>
std::shared_ptr<views::IPayloadInjector> GiftOf() {
  return views::Payload<std::shared_ptr<IClaimBonusWrapper>>(std::make_shared<Gift<T>>());
}

// The constant exists for its initialiser. Because of the &&, the second sample is added only if
// the first Add returns true.
const bool kAreAdded =
    ViewSample::Add(ViewDefinitions::ClaimManualBonusPopup, {.Payload = GiftOf<api::bonuses::ManualOtherBonus>}) &&
    ViewSample::Add(ViewDefinitions::ClaimSocialBonusPopup, {.Payload = GiftOf<api::bonuses::SocialConnectBonus>});

}  // namespace
}  // namespace qs::bonuses
