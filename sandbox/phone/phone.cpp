/*
 * Puts the phone together: every part that stands for Java classes registers itself at the one
 * bridge they share, and three others are offered to the client as platform services. Asked then
 * looks through the parts for one that waits for the player. It keeps no state of its own, so an
 * answered question gives way to the next by itself.
 */
#include "sandbox/phone/phone.h"

#include "engine/files/path.h"
#include "engine/platform.h"
#include "engine/testing/device/fake_java_bridge.h"
#include "sandbox/phone/ad_network.h"
#include "sandbox/phone/attribution_sdk.h"
#include "sandbox/phone/browser_tab.h"
#include "sandbox/phone/google_services.h"
#include "sandbox/phone/java_classes.h"
#include "sandbox/phone/phone_notifications.h"
#include "sandbox/phone/play_store.h"
#include "sandbox/phone/social_sign_in.h"
#include "sandbox/phone/store_age.h"
#include "sandbox/phone/support_chat.h"
#include "sandbox/phone/web_pages.h"

namespace qs::sandbox {
namespace {

// Comes before the stand-ins, since these replace some of the classes' methods.
const std::shared_ptr<FakeJavaBridge>& WithClasses(const std::shared_ptr<FakeJavaBridge>& java) {
  java->StopRecording();
  AddJavaClasses(*java);
  return java;
}

}  // namespace

// Members are built in the order of their declaration, so Store must stay the first one: its
// initializer runs WithClasses before any part registers its own methods.
Phone::Phone(const std::shared_ptr<FakeJavaBridge>& java, const std::string& folder)
    : Store(Make<PlayStore>(WithClasses(java), JoinPath(folder, "play_store.json"))),
      SignIn(Make<SocialSignIn>(java)),
      Notifications(Make<PhoneNotifications>(java, JoinPath(folder, "phone_notifications.json"))),
      Google(Make<GoogleServices>(java)),
      Attribution(Make<AttributionSdk>()),
      Age(Make<StoreAge>(*java)),
      Browser(Make<BrowserTab>(*java)),
      Chat(Make<SupportChat>(java)),
      Pages(std::make_shared<WebPages>()),
      Ads(Make<AdNetwork>()) {
  Platform::Use<marketing::IAttributionSdk>(Attribution);
  Platform::Use<IWebViews>(Pages);
  Platform::Use<marketing::IIronSource>(Ads);
}

IPhoneQuestion* Phone::Asked() const {
  // The order decides who goes first. If the store and an ad both ask, the store is returned until
  // it is answered, and then the ad. The phone keeps owning what it returns.
  for (IPhoneQuestion* each : std::initializer_list<IPhoneQuestion*>{
           Store.get(), SignIn.get(), Age.get(), Browser.get(), Notifications.get(), Chat.get(), Ads.get()}) {
    if (each->IsAsked()) return each;
  }
  return nullptr;
}

}  // namespace qs::sandbox
