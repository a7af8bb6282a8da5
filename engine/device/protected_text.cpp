/*
 * Stores a secret as a mark followed by the Base64 form of its sealed bytes. The mark tells Reveal
 * whether to decrypt a text or return it unchanged.
 */
#include "engine/device/protected_text.h"

#include "engine/device/base64.h"
#include "engine/device/ciphers.h"
#include "engine/device/platform_key.h"
#include "engine/platform.h"

namespace qs {
namespace {

constexpr std::string_view kMark = "protected:1:";

}  // namespace

std::string Protect(std::string_view secret) {
  return std::string(kMark) + ToBase64(Seal(secret, Platform::Get<IPlatformKey>().Get()));
}

std::optional<std::string> Reveal(std::string_view stored) {
  if (!stored.starts_with(kMark)) return std::string(stored);
  try {
    return Unseal(FromBase64(stored.substr(kMark.size())), Platform::Get<IPlatformKey>().Get());
  } catch (const CipherException&) {
    return std::nullopt;
  } catch (const FormatException&) {
    return std::nullopt;
  }
}

std::optional<std::string> RevealAndProtect(std::string& stored) {
  auto secret = Reveal(stored);
  // Equal only for a text without the mark. A lost secret is nullopt, which equals no string, so
  // the stored text stays as it was.
  if (secret == stored) stored = Protect(*secret);
  return secret;
}

}  // namespace qs
