-- A store as the program left it before its data had steps.
CREATE TABLE owned(object_id integer primary key, user text not null, asset text not null, at integer not null);
CREATE INDEX owned_by on owned(user, asset);
CREATE TABLE message(
    id integer primary key, one text not null, other text not null, sender text not null, name text not null,
    content text not null, at integer not null, read integer not null default 0, sender_content text);
CREATE TABLE message_gone(message integer not null references message on delete cascade, user text not null, primary key(message, user)) without rowid;
CREATE INDEX message_of on message(one, other, id);
CREATE TABLE purse(user text primary key, balance integer not null check(balance >= 0)) without rowid;
CREATE TABLE reward(user text not null, day text not null, kind text not null, count integer not null, primary key(user, day, kind)) without rowid;
CREATE TABLE user(
    id text primary key, nickname text not null, avatar text not null default '', brief text not null default '',
    gender integer not null default 0, birthday text not null default '', region text not null default '',
    status integer not null default 0, vip integer not null default 0, bot integer not null default 0,
    outfit text not null, version integer not null default 1, pictures text not null default '') without rowid;
CREATE TABLE user_state(user text primary key, record text not null) without rowid;
CREATE TABLE friend(
    user text not null, friend text not null, notename text not null default '', is_bff integer not null default 0,
    blocked integer not null default 0, since integer not null, primary key(user, friend)) without rowid;
CREATE TABLE look(id integer primary key, user text not null, record text not null, picture text not null, at integer not null);
CREATE TABLE prop_content(
    space text not null, object text not null, user text not null, content text not null, extra text not null, type integer not null, primary key(space, object)) without rowid;
CREATE TABLE chat_background(user text not null, partner text not null, id text not null, color text not null, primary key(user, partner)) without rowid;
CREATE TABLE finger_game(id text primary key, inviter text not null, invitee text not null, at integer not null, done integer not null default 0) without rowid;
CREATE TABLE post(id integer primary key, user text not null, text text not null, picture text not null, at integer not null);
CREATE INDEX post_of on post(user, id);
CREATE TABLE post_like(post integer not null references post on delete cascade, user text not null, primary key(post, user)) without rowid;
CREATE TABLE report(id integer primary key, user text not null, about text not null, reason text not null, record text not null, at integer not null);
CREATE TABLE setting(key text primary key, value text not null) without rowid;
insert into user values('20000000', 'Robin', '', 'moved in long ago', 0, '1994-02-14', 'SG', 0, 1, 0, '{"dress":{"normal":{"item":["top_hoodie"]}},"color_info":[],"facial":[],"sticker":[]}', 7, '');
insert into user values('20000006', 'Mina', '', '', 2, '1996-02-14', 'SG', 0, 0, 1, '{"dress":{"normal":{"item":["top_hoodie"]}},"color_info":[],"facial":[],"sticker":[]}', 1, '');
insert into friend values('20000000', '20000006', 'Mimi', 1, 0, 1798048740020);
insert into friend values('20000006', '20000000', '', 0, 0, 1798048740020);
insert into message values(1, '20000000', '20000006', '20000006', 'RC:TxtMsg', '{"content":"game night?"}', 1798025700048, 0, null);
insert into purse values('20000000', 4321);
insert into owned values(1, '20000000', 'glasses_heart', 1798048740342);
