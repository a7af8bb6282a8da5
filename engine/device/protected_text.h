#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace qs {

// Encrypts a secret with the platform's key. The result can be stored in place of the secret, and only this
// installation can read it.
std::string Protect(std::string_view secret);

// Decrypts the result of Protect. A text that was stored unencrypted, before secrets were protected, is returned as it
// is; use Protect when storing it again. Returns nullopt if another key was used: the secret is then lost.
std::optional<std::string> Reveal(std::string_view stored);

// Like Reveal, but also replaces an unencrypted text with its encrypted form, for the caller to store.
std::optional<std::string> RevealAndProtect(std::string& stored);

}  // namespace qs
