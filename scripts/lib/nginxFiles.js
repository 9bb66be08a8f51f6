/** Without "always", nginx leaves the headers out when it reports an error. */
const addHeaders = (headers) =>
  Object.entries(headers)
    .map(([name, value]) => `add_header ${name} "${value}" always;`)
    .join('\n');

const hideHeaders = (headers) =>
  Object.keys(headers)
    .map((name) => `proxy_hide_header ${name};`)
    .join('\n');

const example = `# Copy this file to /etc/nginx/conf.d, and fill in your names, certificates and paths. It includes the
# other two, which contain the addresses of your services. So after a build, upload these two with the
# page, and run "nginx -s reload".

server {
  listen 443 ssl;
  server_name app.example.com;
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
  ssl_certificate /etc/ssl/trade.example.com.pem;
  ssl_certificate_key /etc/ssl/trade.example.com.key;

  location /strategy/ {
    # Without a path, not even "/": signatures cover the path that the app requests.
    proxy_pass http://127.0.0.1:9000;
    include /srv/kestrelvane/nginx/service.conf;
  }
}
`;

/**
 * Returns the settings for nginx. An operator changes a copy of the example, and keeps it when a later
 * build replaces the other two files. No header may contain a double quote, backslash or "$".
 */
export const nginxFiles = (securityHeaders, crossOriginHeaders) => ({
  'example.conf': example,
  'page.conf': `# For the "server" of the page.

${addHeaders(securityHeaders)}

# Each "location" only sets a variable: with an "add_header" it would lose the headers above.
add_header Cache-Control $cache_control;
set $cache_control no-cache;
location = /index.html { set $cache_control no-store; }
location /assets/ { set $cache_control "public, max-age=31536000, immutable"; }

gzip on;
gzip_comp_level 6;
gzip_vary on;
gzip_types text/css text/javascript application/javascript application/json image/svg+xml;
`,
  'service.conf': `# For each "location" that passes requests on to a service.

proxy_set_header Host $host;
proxy_set_header X-Forwarded-For $proxy_add_x_forwarded_for;
proxy_set_header X-Forwarded-Proto $scheme;

# WebSockets, which are silent while nothing happens.
proxy_http_version 1.1;
proxy_set_header Upgrade $http_upgrade;
proxy_set_header Connection upgrade;
proxy_read_timeout 1h;

# Screenshots of up to 2 MB.
client_max_body_size 3m;

# Allows requests of a page at another address (CORS). Browsers reject a header that comes twice, so
# nginx removes those of the service.
${hideHeaders(crossOriginHeaders)}
${addHeaders(crossOriginHeaders)}
if ($request_method = OPTIONS) { return 204; }
`,
});
