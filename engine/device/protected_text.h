#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace qs {

// Keeps secrets out of whatever stores texts. What Protect returns can be stored in place of the secret, and only this
// installation can read it, with the platform's key.
std::string Protect(std::string_view secret);

// The secret again. A text that was stored in clear, before secrets were protected, is returned as it is; store it
// through Protect the next time. None when the text was protected with another key: the secret is lost then.
std::optional<std::string> Reveal(std::string_view stored);

}  // namespace qs
