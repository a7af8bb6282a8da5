#pragma once

#include <optional>
#include <string>

#include "base/cancellation.h"
#include "base/completion_source.h"
#include "base/exception.h"
#include "base/ordered_map.h"
#include "engine/scene/game_object.h"

namespace qs::notices {

class UniAuthViewException : public ExceptionOf<UniAuthViewException> {
  using ExceptionOf::ExceptionOf;
};

// Opens web pages in a browser tab over the client, which return to it by a link: the callback URL and a query.
class UniAuthView final : public Object {
 public:
  using Query = OrderedMap<std::string, std::string>;

  explicit UniAuthView(std::string callbackUrl);
  ~UniAuthView() override;

  // Returns the link's query. Fails with a cancellation if the player comes back without the link or another page is
  // opened, and with a UniAuthViewException if the page cannot be shown. The caller can end the wait too.
  Task<Query> OpenAuthSession(const std::string& url, const CancellationToken& token = {});

 private:
  class Receiver;

  void OnLinkOpened(const std::string& url);
  void OnPaused(bool isPaused);

  const std::string _callbackUrl;
  const Handle<GameObject> _receiver;
  std::optional<CompletionSource<Query>> _session;
  CancellationRegistration _cancellation;
};

// The decoded values. A "+" stays a "+". Empty for anything but an absolute URL.
UniAuthView::Query ParseQuery(const std::string& url);

}  // namespace qs::notices
