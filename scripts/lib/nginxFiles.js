/** Without "always", nginx leaves the headers out when it reports an error. */
const addHeaders = (headers) =>
  Object.entries(headers)
    .map(([name, value]) => `add_header ${name} "${value}" always;`)
    .join('\n');

/**
 * Uses only the names: `{ 'X-A': '1' }` becomes `proxy_hide_header X-A;`. `service.conf` passes
 * the same object here and to `addHeaders`, so each header that nginx hides is also one that it
 * sends itself.
 */
const hideHeaders = (headers) =>
  Object.keys(headers)
    .map((name) => `proxy_hide_header ${name};`)
    .join('\n');

/**
 * In this template `$host` and the like reach nginx unchanged, since JavaScript replaces only a
 * "$" with a brace after it. The included file names must match the keys that `nginxFiles`
 * returns. `$uri` holds the path without the query, which keeps tokens out of the request field of
 * the log. Without a path in `proxy_pass`, a request for /strategy/x arrives as /strategy/x; with
 * a "/" after the port it would arrive as /x.
 */
const example = `# Copy this file to /etc/nginx/conf.d, and fill in your names, certificates and paths. After each
# build, upload the other two files with the page, and run "nginx -s reload": the headers contain the
# addresses of your services.

# The addresses of WebSockets contain sign-in tokens behind the "?", so log only what is before it.
log_format without_query '$remote_addr - $remote_user [$time_local] '
                         '"$request_method $uri $server_protocol" $status $body_bytes_sent '
                         '"$http_referer" "$http_user_agent"';

server {
  listen 443 ssl;
  server_name app.example.com;
  access_log /var/log/nginx/access.log without_query;
  ssl_certificate /etc/ssl/app.example.com.pem;
  ssl_certificate_key /etc/ssl/app.example.com.key;
  root /srv/kestrelvane/site;
  include /srv/kestrelvane/nginx/page.conf;
}

server {
  listen 80;
  server_name app.example.com;
  return 301 https://$host$request_uri;
}

# A service. If it has the page's address, put only the "location" into the first "server".
server {
  listen 443 ssl;
  server_name trade.example.com;
  access_log /var/log/nginx/access.log without_query;
  ssl_certificate /etc/ssl/trade.example.com.pem;
  ssl_certificate_key /etc/ssl/trade.example.com.key;
  include /srv/kestrelvane/nginx/service.conf;

  # No path after the port, not even "/": nginx would replace the path that the app has signed.
  location /strategy/ {
    proxy_pass http://127.0.0.1:9000;
    # "error" would log the whole request, with its token, whenever the service can't be reached.
    error_log /var/log/nginx/error.log crit;
  }
}
`;

/**
 * Goes into both `page.conf` and `service.conf`, so one "server" can't include both: nginx refuses
 * a repeated `gzip`. HTML isn't listed because nginx compresses it anyway. `gzip_vary` tells
 * caches to keep compressed and plain answers apart.
 */
const compression = `gzip on;
gzip_comp_level 6;
gzip_vary on;
gzip_types text/css text/javascript application/javascript application/json image/svg+xml;`;

/**
 * A "location" inherits these headers only while it sets none itself. nginx doesn't pass on
 * `Upgrade` and `Connection` by itself, so a WebSocket could not open without these lines. The
 * hour counts from one read to the next, not for the whole connection; the default of 60 seconds
 * would end quiet ones. The default body limit of 1 MB would refuse larger screenshots.
 */
const proxySettings = `proxy_set_header Host $host;
proxy_set_header X-Forwarded-For $proxy_add_x_forwarded_for;
proxy_set_header X-Forwarded-Proto $scheme;

# WebSockets, which are silent while nothing happens.
proxy_http_version 1.1;
proxy_set_header Upgrade $http_upgrade;
proxy_set_header Connection upgrade;
proxy_read_timeout 1h;

# Screenshots of up to 2 MB.
client_max_body_size 3m;`;

/**
 * Returns the settings for nginx. An operator changes a copy of the example, and keeps it when a later
 * build replaces the other two files. No header may contain a double quote, backslash or "$".
 */
export const nginxFiles = (securityHeaders, crossOriginHeaders) => ({
  'example.conf': example,
  'page.conf': `# For the "server" of the page. A "location" with an "add_header" of its own would lose all headers
# below. The same holds for "proxy_set_header".

${addHeaders(securityHeaders)}

# An empty value adds no header: services at the page's address send their own.
add_header Cache-Control $cache_control;
set $cache_control "";
location / { set $cache_control no-cache; }
location = /index.html { set $cache_control no-store; }
location /assets/ { set $cache_control "public, max-age=31536000, immutable"; }

${compression}

${proxySettings}
`,
  'service.conf': `# For the "server" of services at another address than the page's.

${compression}

${proxySettings}

# Allows requests of the page (CORS). Browsers reject a header that comes twice, so nginx removes those
# of the service.
${hideHeaders(crossOriginHeaders)}
${addHeaders(crossOriginHeaders)}
if ($request_method = OPTIONS) { return 204; }
`,
});
