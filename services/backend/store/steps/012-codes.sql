-- Whoever gets a new code takes some old ones away.
create index sign_in_code_expires on sign_in_code (expires);
