/*
 * Turns piggy bank notifications into banners, each created from a template under a given parent.
 * The templates object makes a factory that shares ownership of it. For each notification the
 * factory finds the concrete kind, asks the templates for the matching one, creates the banner and
 * then configures it. A notification of an unrelated class gives a warning and null, while a known
 * class with a type that has no template throws.
 */
#include "client/features/piggybank/topbar/ui/piggy_bank_banner_templates.h"

#include <utility>

#include "api/piggy_banks/records.h"
#include "base/enum_name.h"
#include "base/exception.h"
#include "base/format.h"
#include "base/log/log.h"
#include "client/features/piggybank/shop/zarnel_piggy_bank_costume_container.h"

template class qs::KnownData<qs::piggybank::PiggyBankBannerTemplates>;

namespace qs::piggybank {
namespace {

using api::piggy_banks::ContributionType;
using notifications::INotification;
using notifications::NotificationBaseProperties;

// Being noreturn, it lets the switches below end in a default case without returning a reference.
template <class T>
[[noreturn]] void ThrowMissing(T type) {
  throw ArgumentOutOfRangeException(Format("Unable to find suitable notifcation for {0}", EnumName(type)));
}

class PiggyBankBannerFactory final : public PiggyBankNotificationFactory {
 public:
  PiggyBankBannerFactory(std::shared_ptr<const PiggyBankBannerTemplates> templates, GameObject& parent,
                         std::shared_ptr<GameObject> zarnelCostume)
      : _templates(std::move(templates)), _parent(&parent), _zarnelCostume(std::move(zarnelCostume)) {}

  NotificationBaseProperties* CreateNotification(const INotification& notification) override {
    // The kind tied to one bank is tested first, so an object that matches both casts gets the
    // banner of its bank.
    if (const auto* specific = dynamic_cast<const PiggyBankContributionTypeSpecificBaseNotification*>(&notification)) {
      return &CreateSpecific(*specific);
    }
    if (const auto* generic = dynamic_cast<const PiggyBankBaseNotification*>(&notification)) {
      // The template is looked up before anything is created, so an unsupported type throws
      // without leaving a half-made banner under the parent.
      auto& banner = _templates->GetGenericNotificationTemplate(generic->NotificationType).Create(_parent.Get());
      banner.Configure(*generic);
      return &banner;
    }
    Log::Warn(nullptr, "Piggy Bank Notification passed is not of known type. Please check immediately");
    return nullptr;
  }

 private:
  NotificationBaseProperties& CreateSpecific(const PiggyBankContributionTypeSpecificBaseNotification& notification) {
    const ContributionType type = notification.ContributionType;
    auto& banner = _templates->GetSpecificNotificationTemplate(type).Create(_parent.Get());
    if (type == ContributionType::Zarnel) {
      // A null costume means that none was given, and the default from the templates is used.
      // Other banks skip this step.
      const auto* costume = _zarnelCostume ? _zarnelCostume.get() : &_templates->DefaultZarnelCostume.Original();
      ZarnelPiggyBankCostumeContainer::Dress(banner.Owner(), costume);
    }
    banner.Configure(notification);
    return banner;
  }

  // The factory shares ownership of the templates and the costume, so both last as long as it
  // does. The parent is held through a Handle instead.
  const std::shared_ptr<const PiggyBankBannerTemplates> _templates;
  const Handle<GameObject> _parent;
  const std::shared_ptr<GameObject> _zarnelCostume;
};

}  // namespace

std::shared_ptr<PiggyBankNotificationFactory> PiggyBankBannerTemplates::CreateFactory(
    GameObject& parent, std::shared_ptr<GameObject> zarnelCostume) const {
  return std::make_shared<PiggyBankBannerFactory>(Self(this), parent, std::move(zarnelCostume));
}

// Threshold, for example, has no generic template and ends in the exception, because such news
// belongs to a single bank.
const PiggyBankBannerTemplates::GenericTemplate& PiggyBankBannerTemplates::GetGenericNotificationTemplate(
    PiggyBankNotificationType type) const {
  switch (type) {
    case PiggyBankNotificationType::Upgraded:
      return Upgraded;
    case PiggyBankNotificationType::Bonus:
      return Bonus;
    case PiggyBankNotificationType::GenericFull:
      return GenericFull;
    default:
      ThrowMissing(type);
  }
}

// A new contribution type needs a template field and a case here. Until then it throws, as Unknown
// does.
const PiggyBankBannerTemplates::SpecificTemplate& PiggyBankBannerTemplates::GetSpecificNotificationTemplate(
    ContributionType type) const {
  switch (type) {
    case ContributionType::Coins:
      return Coins;
    case ContributionType::Zarnel:
      return Zarnel;
    case ContributionType::Gems:
      return Gems;
    default:
      ThrowMissing(type);
  }
}

}  // namespace qs::piggybank
