/*
 * Turns the two ways in which the backend describes a charm's effect, a boost or a reward, into
 * one WrappedCharmBoost. Of picks the source, and the Wrap overload for its type copies the times
 * and maps the type. Described splits the text for all three overloads.
 */
#include "client/features/charms/models/wrapped_charm_boost.h"

#include "api/charms/records.h"
#include "api/shared/records.h"

namespace qs::charms {
namespace {

using api::charms::CharmBoostType;
using api::shared::AllocatedItemType;

// There is no default, so a compiler that checks switches can point out a new enumerator. The
// return below also covers values outside the enumeration.
WrappedCharmBoostType TypeOf(CharmBoostType type) {
  switch (type) {
    case CharmBoostType::WinMultiplier:
      return WrappedCharmBoostType::WIN_MULTIPLIER;
    case CharmBoostType::BetMultiplier:
      return WrappedCharmBoostType::BET_MULTIPLIER;
    case CharmBoostType::ZeroMultiplier:
      return WrappedCharmBoostType::ZERO_MULTIPLIER;
    case CharmBoostType::JackpotMultiplier:
      return WrappedCharmBoostType::JACKPOT_MULTIPLIER;
    case CharmBoostType::SpinToWinMultiplier:
      return WrappedCharmBoostType::SPIN_TO_WIN_MULTIPLIER;
    case CharmBoostType::Unknown:
      break;
  }
  return WrappedCharmBoostType::UNKNOWN;
}

WrappedCharmBoostType TypeOf(AllocatedItemType type) {
  switch (type) {
    case AllocatedItemType::FreeSpins:
      return WrappedCharmBoostType::FREE_SPINS;
    case AllocatedItemType::RewardMultiplier:
      return WrappedCharmBoostType::REWARDS_MULTIPLIER;
    default:
      return WrappedCharmBoostType::UNKNOWN;
  }
}

// The backend writes "long text/short text", or one text for both.
WrappedCharmBoost Described(const std::string& text) {
  WrappedCharmBoost boost;
  // Without a slash, find returns npos and substr takes the whole text. From "a/b/c" this takes
  // "a", the line below takes "c", and the middle is dropped.
  boost.Description = text.substr(0, text.find('/'));
  // Without a slash, npos + 1 wraps to 0, so the short text is the whole text as well.
  boost.ShortDescription = text.substr(text.rfind('/') + 1);
  return boost;
}

WrappedCharmBoost Wrap(const api::charms::ICharmBoost& boost) {
  WrappedCharmBoost wrapped = Described(boost.Description);
  wrapped.Type = TypeOf(boost.Type);
  wrapped.SecondsToExpire = boost.SecondsToExpire;
  wrapped.ExpireTime = boost.ExpireTime;
  return wrapped;
}

WrappedCharmBoost Wrap(const api::shared::IAllocatedItem& item) {
  WrappedCharmBoost wrapped = Described(item.GetDescription());
  wrapped.Type = TypeOf(item.GetItemType());
  wrapped.SecondsToExpire = item.GetSecondsToExpire();
  wrapped.ExpireTime = item.GetExpireTime();
  wrapped.ItemName = item.GetInternalName();
  return wrapped;
}

// A pack has no duration, so both times stay absent and IsRunning is false at any moment.
WrappedCharmBoost Wrap(const api::shared::IRewardPack& pack) {
  WrappedCharmBoost wrapped = Described(pack.Description);
  wrapped.Type = WrappedCharmBoostType::INSTANT_REWARD_PACK;
  return wrapped;
}

}  // namespace

std::shared_ptr<const WrappedCharmBoost> WrappedCharmBoost::Of(const std::shared_ptr<api::charms::ICharmBoost>& boost,
                                                               const std::shared_ptr<api::shared::IReward>& reward) {
  const auto share = [](const auto& source) { return std::make_shared<const WrappedCharmBoost>(Wrap(source)); };
  // A boost wins even if its type maps to UNKNOWN; the reward isn't looked at then.
  if (boost) return share(*boost);
  // The cast of a null reward gives null, so a missing reward falls through to the end. An item of
  // a type that TypeOf doesn't map still gives an object, with type UNKNOWN.
  if (const auto* item = dynamic_cast<api::shared::IAllocatedItemReward*>(reward.get()); item && item->Value) {
    return share(*item->Value);
  }
  if (const auto* pack = dynamic_cast<api::shared::IRewardPackReward*>(reward.get()); pack && pack->Value) {
    return share(*pack->Value);
  }
  return nullptr;
}

}  // namespace qs::charms
