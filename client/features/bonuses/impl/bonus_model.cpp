/*
 * Gives access to bonuses by kind through wrappers that look up the bonus in the service at each
 * call, so they hold no copy that could grow old. The model makes a wrapper when its kind is first
 * asked for, and hands out the same one afterwards.
 */
#include "client/features/bonuses/impl/bonus_model.h"

#include <optional>
#include <string>
#include <utility>

#include "client/features/bonuses/bonus_service.h"
#include "client/features/bonuses/bonus_type.h"

namespace qs::bonuses {
namespace {

// Follows the first bonus of its kind that has no subtype. Once it has found one, it stays with that bonus's type.
class BonusWrapper final : public Object, public IClaimBonusWrapper {
 public:
  BonusWrapper(std::shared_ptr<IBonusService> service, BonusKindTest isOfKind)
      : _service(std::move(service)), _isOfKind(isOfKind) {}

  std::shared_ptr<api::bonuses::IBonus> Bonus() const override {
    if (_type) return _service->GetBonus(*_type, BonusSubTypes::DefaultBonusSubType);
    auto bonus = _service->FirstOfKind(_isOfKind, BonusSubTypes::DefaultBonusSubType);
    // Remembered even though the method is const. If the bonus of this type goes away, the wrapper
    // does not search for another type.
    if (bonus) _type = bonus->Type;
    return bonus;
  }

  Task<> Collect() override {
    const auto bonus = Bonus();
    if (!bonus) throw ArgumentException("There is no such bonus to collect");
    co_await _service->CollectBonuses({bonus->Type});
  }

 private:
  const std::shared_ptr<IBonusService> _service;
  const BonusKindTest _isOfKind;
  mutable std::optional<std::string> _type;
};

}  // namespace

std::shared_ptr<IClaimBonusWrapper> BonusModel::WrapperOf(TypeKey kind, BonusKindTest isOfKind) {
  auto& wrapper = _wrappers[kind];
  // The test matters only when the wrapper is made. Later calls with the same kind ignore it.
  if (!wrapper) wrapper = Make<BonusWrapper>(_service, isOfKind);
  return wrapper;
}

}  // namespace qs::bonuses
