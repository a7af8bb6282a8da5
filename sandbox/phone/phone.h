#pragma once

#include <memory>
#include <string>
#include <vector>

#include "base/object.h"
#include "sandbox/phone/ad_network.h"
#include "sandbox/phone/play_store.h"
#include "sandbox/phone/social_sign_in.h"

namespace qs::sandbox {

// What the client finds on an Android phone besides the device itself: the Java classes that it calls, other companies'
// SDKs, and the applications behind them.
class Phone final : public Object {
 public:
  // The folder is the client's own. What the applications remember is kept there too.
  Phone(const std::shared_ptr<FakeJavaBridge>& java, const std::string& folder);

  const std::shared_ptr<PlayStore> Store;
  const std::shared_ptr<SocialSignIn> SignIn;
  const std::shared_ptr<AdNetwork> Ads = Make<AdNetwork>();

  // All that can cover the client. At most one of them is to be answered at a time.
  std::vector<IPhoneQuestion*> Questions() const;
  // Null if nothing covers the client.
  IPhoneQuestion* Asked() const;
};

}  // namespace qs::sandbox
