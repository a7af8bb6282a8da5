#include "sandbox/phone/phone.h"

#include <algorithm>

#include "engine/files/path.h"
#include "engine/platform.h"
#include "engine/testing/device/fake_java_bridge.h"
#include "sandbox/phone/java_classes.h"

namespace qs::sandbox {
namespace {

const std::shared_ptr<FakeJavaBridge>& WithClasses(const std::shared_ptr<FakeJavaBridge>& java) {
  java->StopRecording();
  AddJavaClasses(*java);
  return java;
}

}  // namespace

Phone::Phone(const std::shared_ptr<FakeJavaBridge>& java, const std::string& folder)
    : Store(Make<PlayStore>(WithClasses(java), JoinPath(folder, "play_store.json"))), SignIn(Make<SocialSignIn>(java)) {
  Platform::Use<marketing::IIronSource>(Ads);
}

std::vector<IPhoneQuestion*> Phone::Questions() const { return {Store.get(), SignIn.get(), Ads.get()}; }

IPhoneQuestion* Phone::Asked() const {
  const auto questions = Questions();
  const auto found = std::ranges::find_if(questions, &IPhoneQuestion::IsAsked);
  return found == questions.end() ? nullptr : *found;
}

}  // namespace qs::sandbox
