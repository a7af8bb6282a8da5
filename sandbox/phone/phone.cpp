#include "sandbox/phone/phone.h"

#include "engine/files/path.h"
#include "engine/platform.h"
#include "engine/testing/device/fake_java_bridge.h"
#include "sandbox/phone/attribution_sdk.h"
#include "sandbox/phone/google_services.h"
#include "sandbox/phone/java_classes.h"
#include "sandbox/phone/play_store.h"
#include "sandbox/phone/social_sign_in.h"
#include "sandbox/phone/store_age.h"
#include "sandbox/phone/support_chat.h"
#include "sandbox/phone/web_pages.h"

namespace qs::sandbox {
namespace {

const std::shared_ptr<FakeJavaBridge>& WithClasses(const std::shared_ptr<FakeJavaBridge>& java) {
  java->StopRecording();
  AddJavaClasses(*java);
  return java;
}

}  // namespace

Phone::Phone(const std::shared_ptr<FakeJavaBridge>& java, const std::string& folder)
    : Store(Make<PlayStore>(WithClasses(java), JoinPath(folder, "play_store.json"))),
      SignIn(Make<SocialSignIn>(java)),
      Chat(Make<SupportChat>(java)),
      Pages(std::make_shared<WebPages>()),
      Google(Make<GoogleServices>(java)),
      Attribution(Make<AttributionSdk>()),
      Age(Make<StoreAge>(*java)),
      Browser(Make<BrowserTab>(*java)) {
  Platform::Use<IWebViews>(Pages);
  Platform::Use<marketing::IAttributionSdk>(Attribution);
}

IPhoneQuestion* Phone::Asked() const {
  for (IPhoneQuestion* each :
       std::initializer_list<IPhoneQuestion*>{Store.get(), SignIn.get(), Chat.get(), Age.get(), Browser.get()}) {
    if (each->IsAsked()) return each;
  }
  return nullptr;
}

}  // namespace qs::sandbox
