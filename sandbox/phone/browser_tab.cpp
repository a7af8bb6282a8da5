/*
 * Turns the client's call to open a custom tab into a question for the player, and his verdict
 * into a link that opens the client again.
 */
#include "sandbox/phone/browser_tab.h"

#include "engine/engine.h"
#include "engine/testing/device/fake_java_bridge.h"

namespace qs::sandbox {

BrowserTab::BrowserTab(FakeJavaBridge& java) {
  java.OnCall("com.orvane.uniauthview.UniAuthPlugin", "openCustomTab",
              {this, [this](const JavaArguments& arguments) { _url = arguments.at(1).As<std::string>(); }});
}

void BrowserTab::Answer(std::size_t index) {
  _url.clear();
  constexpr const char* kVerdicts[] = {"PASS", "FAIL"};
  // Index 2, "Back", ends here: the page is closed, but neither Judged nor a link follows.
  if (index >= std::size(kVerdicts)) return;  // the player has left the page
  Judged(index == 0);
  Engine::Current().OpenLink(std::string("quellstar://callbackurl?verificationId=123&result=") + kVerdicts[index]);
}

}  // namespace qs::sandbox
