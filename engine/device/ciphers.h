#pragma once

#include <cstddef>
#include <string>
#include <string_view>

#include "base/exception.h"

namespace qs {

// Thrown for a key of the wrong length or kind, or for data that was not encrypted with the key.
class CipherException : public ExceptionOf<CipherException> {
  using ExceptionOf::ExceptionOf;
};

std::string SecureRandomBytes(std::size_t count);

// AES-256 in CBC mode with PKCS#7 padding: a key of 32 bytes and an initialisation vector of 16.
std::string EncryptAes(std::string_view plain, std::string_view key, std::string_view vector);
std::string DecryptAes(std::string_view cipher, std::string_view key, std::string_view vector);

// AES-256-GCM with a key of 32 bytes. Unseal throws if any byte was changed.
std::string Seal(std::string_view plain, std::string_view key);
std::string Unseal(std::string_view sealed, std::string_view key);

// RSA with SHA-256 (PKCS#1 v1.5). The private key is a PKCS#8 PEM text.
std::string SignRsaSha256(std::string_view message, const std::string& privateKey);
bool VerifyRsaSha256(std::string_view message, std::string_view signature, const std::string& privateKey);

}  // namespace qs
