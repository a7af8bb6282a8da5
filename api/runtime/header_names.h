/*
 * Holds the names of HTTP headers as compile-time constants, spelled as they go on the wire. The
 * constants are plain C strings, so they can be passed where a std::string or std::string_view is
 * expected, such as to HttpRequest::AddHeader or a HeaderMap lookup.
 */
#pragma once

namespace qs::api {

struct HeaderNames {
  static constexpr const char* Accept = "Accept";
  static constexpr const char* AcceptCharset = "Accept-Charset";
  static constexpr const char* AcceptEncoding = "Accept-Encoding";
  static constexpr const char* AcceptLanguage = "Accept-Language";
  static constexpr const char* AcceptRanges = "Accept-Ranges";
  static constexpr const char* Age = "Age";
  static constexpr const char* Allow = "Allow";
  static constexpr const char* Authorization = "Authorization";
  static constexpr const char* CacheControl = "Cache-Control";
  static constexpr const char* Connection = "Connection";
  static constexpr const char* ContentDisposition = "Content-Disposition";
  static constexpr const char* ContentEncoding = "Content-Encoding";
  static constexpr const char* ContentLanguage = "Content-Language";
  static constexpr const char* ContentLength = "Content-Length";
  static constexpr const char* ContentLocation = "Content-Location";
  static constexpr const char* ContentMD5 = "Content-MD5";
  // Belongs to a partial response and tells which bytes it holds; Range below is the request's
  // side.
  static constexpr const char* ContentRange = "Content-Range";
  static constexpr const char* ContentType = "Content-Type";
  static constexpr const char* Cookie = "Cookie";
  static constexpr const char* Date = "Date";
  static constexpr const char* ETag = "ETag";
  static constexpr const char* Expires = "Expires";
  static constexpr const char* Expect = "Expect";
  static constexpr const char* From = "From";
  static constexpr const char* Host = "Host";
  static constexpr const char* IfMatch = "If-Match";
  // Sends back a date that came in Last-Modified, so that the server can answer 304 without a
  // body.
  static constexpr const char* IfModifiedSince = "If-Modified-Since";
  // Does the same with a value that came in ETag.
  static constexpr const char* IfNoneMatch = "If-None-Match";
  static constexpr const char* IfRange = "If-Range";
  static constexpr const char* IfUnmodifiedSince = "If-Unmodified-Since";
  static constexpr const char* LastModified = "Last-Modified";
  static constexpr const char* Location = "Location";
  static constexpr const char* MaxForwards = "Max-Forwards";
  static constexpr const char* Pragma = "Pragma";
  static constexpr const char* ProxyAuthenticate = "Proxy-Authenticate";
  static constexpr const char* ProxyAuthorization = "Proxy-Authorization";
  static constexpr const char* Range = "Range";
  // The misspelling is part of the HTTP standard, so correcting it would produce a different
  // header.
  static constexpr const char* Referer = "Referer";
  static constexpr const char* RetryAfter = "Retry-After";
  static constexpr const char* Server = "Server";
  // Can occur several times in one response. The values can't be joined with commas, since an
  // Expires date inside a cookie contains one.
  static constexpr const char* SetCookie = "Set-Cookie";
  static constexpr const char* TE = "TE";
  static constexpr const char* Trailer = "Trailer";
  static constexpr const char* TransferEncoding = "Transfer-Encoding";
  static constexpr const char* Upgrade = "Upgrade";
  static constexpr const char* UserAgent = "User-Agent";
  static constexpr const char* Vary = "Vary";
  static constexpr const char* Via = "Via";
  static constexpr const char* Warning = "Warning";
  // The constant's name differs from the header's, which is singular even when a client offers
  // several subprotocols.
  static constexpr const char* WebSocketSubProtocols = "Sec-WebSocket-Protocol";
  static constexpr const char* WWWAuthenticate = "WWW-Authenticate";
};

}  // namespace qs::api
