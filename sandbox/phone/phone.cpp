#include "sandbox/phone/phone.h"

#include <algorithm>

#include "engine/files/path.h"
#include "engine/platform.h"
#include "engine/testing/device/fake_java_bridge.h"
#include "sandbox/phone/ad_network.h"
#include "sandbox/phone/attribution_sdk.h"
#include "sandbox/phone/google_services.h"
#include "sandbox/phone/java_classes.h"
#include "sandbox/phone/play_store.h"
#include "sandbox/phone/social_sign_in.h"
#include "sandbox/phone/store_age.h"

namespace qs::sandbox {

Phone::Phone(const std::shared_ptr<FakeJavaBridge>& java, const std::string& folder) {
  java->StopRecording();
  AddJavaClasses(*java);
  Add(Make<PlayStore>(java, JoinPath(folder, "play_store.json")));
  Add(Make<SocialSignIn>(java));
  Add(Make<StoreAge>(*java));
  Add(Make<BrowserTab>(*java));
  Add(Make<GoogleServices>(java));
  const auto attribution = Make<AttributionSdk>();
  Platform::Use<marketing::IAttributionSdk>(attribution);
  Add(attribution);
  const auto ads = Make<AdNetwork>();
  Platform::Use<marketing::IIronSource>(ads);
  Add(ads);
}

template <class T>
void Phone::Add(std::shared_ptr<T> part) {
  if constexpr (std::is_base_of_v<IPhoneQuestion, T>) _questions.push_back(part.get());
  _parts[TypeKey::Of<T>()] = std::move(part);
}

IPhoneQuestion* Phone::Asked() const {
  const auto found = std::ranges::find_if(_questions, &IPhoneQuestion::IsAsked);
  return found == _questions.end() ? nullptr : *found;
}

}  // namespace qs::sandbox
