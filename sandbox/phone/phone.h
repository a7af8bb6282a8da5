#pragma once

#include <memory>
#include <string>
#include <vector>

#include "base/object.h"

namespace qs {
class FakeJavaBridge;
}

namespace qs::sandbox {

class AdNetwork;
class AttributionSdk;
class BrowserTab;
class GoogleServices;
class IPhoneQuestion;
class PhoneNotifications;
class PlayStore;
class SocialSignIn;
class StoreAge;
class SupportChat;
class WebPages;

// What the client finds on an Android phone besides the device itself: the Java classes that it calls, other companies'
// SDKs, and the applications behind them.
class Phone final : public Object {
 public:
  // The folder is the client's own. What the applications remember is kept there too.
  Phone(const std::shared_ptr<FakeJavaBridge>& java, const std::string& folder);

  const std::shared_ptr<PlayStore> Store;
  const std::shared_ptr<SocialSignIn> SignIn;
  const std::shared_ptr<PhoneNotifications> Notifications;
  const std::shared_ptr<GoogleServices> Google;
  const std::shared_ptr<AttributionSdk> Attribution;
  const std::shared_ptr<StoreAge> Age;
  const std::shared_ptr<BrowserTab> Browser;
  const std::shared_ptr<SupportChat> Chat;
  const std::shared_ptr<WebPages> Pages;
  const std::shared_ptr<AdNetwork> Ads;

  // What covers the client until the player answers it. Null if nothing does.
  IPhoneQuestion* Asked() const;
};

}  // namespace qs::sandbox
